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
import { type Point, pinch, toggle, WHOLE, type Zoom } from './zoom';

interface Props {
  width: number;
  height: number;
  /** True while the content is enlarged: a finger then moves it, and nothing around it may scroll. */
  onZoom: (isZoomed: boolean) => void;
  children: ReactNode;
}

const DOUBLE_TAP = 300;

interface Grip extends Point {
  /** How far two fingers are apart. */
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

/** Enlarges its content by two fingers, a double tap or the wheel; then one finger moves it. */
export function Zoomable({ width, height, onZoom, children }: Props) {
  const frame = useRef<View>(null);
  const middle = useRef({ x: width / 2, y: height / 2 });
  const zoom = useRef(WHOLE);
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
        // Another finger came or went: from here on it is another gesture.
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
  // What a browser may do by itself with the fingers: turn the pages, or nothing.
  free: { touchAction: 'pan-x' } as object,
  held: { touchAction: 'none', cursor: 'grab' } as object,
});
