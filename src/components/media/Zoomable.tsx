import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  PanResponder,
  Pressable,
  StyleSheet,
  View,
} from 'react-native';
import { useLatest } from '#/core/useLatest';
import { listenForWheel } from './wheel';
import { NOT_ZOOMED, type Point, pinch, toggle, type Zoom } from './zoom';

interface Props {
  width: number;
  height: number;
  /** Called with true when the content is zoomed in. One finger moves it then, so its parent must not scroll. */
  onZoom: (isZoomed: boolean) => void;
  children: ReactNode;
}

const DOUBLE_TAP = 300;

interface Grip extends Point {
  /** Between the two fingers. */
  distance: number;
  fingers: number;
}

function gripOf({ nativeEvent: { touches, pageX, pageY } }: GestureResponderEvent): Grip {
  const [one, other] = touches;
  if (!one || !other) return { x: pageX, y: pageY, distance: 1, fingers: 1 };
  return {
    x: (one.pageX + other.pageX) / 2,
    y: (one.pageY + other.pageY) / 2,
    distance: Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY) || 1,
    fingers: 2,
  };
}

/** Zooms its content by pinch, double tap or mouse wheel. While zoomed in, one finger moves the content. */
export function Zoomable({ width, height, onZoom, children }: Props) {
  const frame = useRef<View>(null);
  const middle = useRef({ x: width / 2, y: height / 2 });
  const zoom = useRef(NOT_ZOOMED);
  const lastTap = useRef(0);
  const [isZoomed, setZoomed] = useState(false);
  const [drawn] = useState(() => ({
    scale: new Animated.Value(1),
    x: new Animated.Value(0),
    y: new Animated.Value(0),
  }));

  const size = { width, height };
  const fromMiddle = ({ x, y }: Point) => ({ x: x - middle.current.x, y: y - middle.current.y });

  const show = useLatest((next: Zoom) => {
    zoom.current = next;
    drawn.scale.setValue(next.scale);
    drawn.x.setValue(next.x);
    drawn.y.setValue(next.y);
    if (next.scale > 1 === isZoomed) return;
    setZoomed(!isZoomed);
    onZoom(!isZoomed);
  });

  const turn = useLatest((factor: number, at: Point) =>
    show.current(pinch(zoom.current, factor, at, at, size)),
  );
  useEffect(() => listenForWheel(frame.current, (factor, at) => turn.current(factor, at)), [turn]);

  const follow = useLatest((start: { zoom: Zoom; grip: Grip }, now: Grip) => {
    const factor = now.distance / start.grip.distance;
    show.current(pinch(start.zoom, factor, fromMiddle(start.grip), fromMiddle(now), size));
  });
  const [responder] = useState(() => {
    let start: { zoom: Zoom; grip: Grip } | undefined;
    const isOurs = (event: GestureResponderEvent) =>
      zoom.current.scale > 1 || event.nativeEvent.touches.length > 1;
    return PanResponder.create({
      onMoveShouldSetPanResponder: isOurs,
      onPanResponderTerminationRequest: event => !isOurs(event),
      onPanResponderGrant(event) {
        start = { zoom: zoom.current, grip: gripOf(event) };
      },
      onPanResponderMove(event) {
        const now = gripOf(event);
        // A finger was added or lifted: this starts a new gesture.
        if (start?.grip.fingers !== now.fingers) start = { zoom: zoom.current, grip: now };
        follow.current(start, now);
      },
    });
  });

  function tap({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
    const now = Date.now();
    const isSecond = now - lastTap.current < DOUBLE_TAP;
    lastTap.current = isSecond ? 0 : now;
    if (isSecond) show.current(toggle(zoom.current, fromMiddle({ x: pageX, y: pageY }), size));
  }

  const { scale, x, y } = drawn;
  return (
    <View
      ref={frame}
      {...responder.panHandlers}
      style={[styles.frame, size, (isZoomed ? styles.held : styles.free) as object]}
    >
      <Pressable
        tabIndex={-1}
        onPressIn={() =>
          frame.current?.measure((_x, _y, _width, _height, left, top) => {
            middle.current = { x: left + width / 2, y: top + height / 2 };
          })
        }
        onPress={tap}
      >
        <Animated.View style={[size, { transform: [{ translateX: x }, { translateY: y }, { scale }] }]}>
          {children}
        </Animated.View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  // The touch gestures left to the browser: swiping to the next page, or none while zoomed in.
  free: { touchAction: 'pan-x' } as object,
  held: { touchAction: 'none', cursor: 'grab' } as object,
});
