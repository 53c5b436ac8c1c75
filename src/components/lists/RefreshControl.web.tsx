import { type ReactNode, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';
import { useApp } from '#/core/user/appContext';
import { Button } from '../Button';
import { retryPictures } from '../media/pictureRetries';

/** The height of the strip above the list. A finger has to pull out all of it to refresh. */
const STRIP = 52;

const fingerOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.touches[0]?.pageY ?? 0;

interface Props extends RefreshControlProps {
  /** The list that this control was given to. */
  children?: ReactNode;
}

/**
 * Browsers have no pull-to-refresh for lists. Here a finger pulls out a strip above the list and refreshes on
 * release; the mouse wheel and the keyboard open the strip, which then shows a button.
 */
export function RefreshControl({ refreshing, onRefresh, progressViewOffset = 0, children }: Props) {
  const { color_main_hex } = useApp().business;
  const content = useRef<View>(null);
  const start = useRef<number | null>(null);
  const [pull, setPull] = useState(0);
  const [isOpen, setOpen] = useState(false);

  const refresh = () => {
    retryPictures();
    onRefresh?.();
  };
  const isAtTop = () => {
    const list = (content.current as unknown as HTMLElement).lastElementChild;
    return list !== null && list.scrollTop <= 0;
  };
  const follow = (event: GestureResponderEvent) => {
    if (start.current !== null) setPull(Math.max(0, Math.min((fingerOf(event) - start.current) / 2, STRIP)));
  };
  const letGo = () => {
    if (pull === STRIP && !refreshing) refresh();
    start.current = null;
    setPull(0);
  };
  const wheel = { onWheel: ({ deltaY }: WheelEvent) => setOpen(deltaY < 0 && isAtTop()) };

  const shift = refreshing || isOpen ? STRIP : pull;
  return (
    <View
      style={styles.frame}
      onTouchStart={event => {
        start.current = isAtTop() ? fingerOf(event) : null;
      }}
      onTouchMove={follow}
      onTouchEnd={letGo}
      onTouchCancel={letGo}
      {...wheel}
    >
      <View
        ref={content}
        style={[styles.content, pull === 0 && styles.settling, { transform: [{ translateY: shift }] }]}
      >
        <View
          style={[
            styles.strip,
            { top: progressViewOffset - STRIP, opacity: shift / STRIP },
            !isOpen && styles.closed,
          ]}
          onFocus={() => setOpen(true)}
          onBlur={() => setOpen(false)}
        >
          {refreshing ? (
            <ActivityIndicator color={color_main_hex} />
          ) : (
            <Button
              label="Refresh"
              kind="plain"
              onPress={() => {
                setOpen(false);
                refresh();
              }}
            />
          )}
        </View>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  content: { flex: 1 },
  settling: { transitionProperty: 'transform', transitionDuration: '180ms' } as object,
  strip: {
    position: 'absolute',
    zIndex: 1,
    left: 0,
    right: 0,
    height: STRIP,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closed: { pointerEvents: 'none' },
});
