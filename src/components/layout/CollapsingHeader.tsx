import { createContext, type ReactElement, type ReactNode, use, useEffect, useMemo, useState } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  Platform,
  type ScrollViewProps,
  StyleSheet,
  View,
} from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApp } from '#/core/user/appContext';
import { spinnerFade } from '../waiting/SpinnerOverlay';
import { StatusIcons } from './StatusIcons';

const FloatingContext = createContext<{ height: number; offset: Animated.Value } | null>(null);

/** Connects the title with the `Screen` around it, whose spinner must not cover the Back button. */
export const TitleContext = createContext({ isBusy: false, setTitleHeight: (_height: number) => {} });

interface Floating {
  /** The space to leave above the first row. */
  height: number;
  renderScrollComponent?: (props: ScrollViewProps) => ReactElement<ScrollViewProps>;
}

/** Connects a list with the `CollapsingHeader` around it, if there is one. A new `list` shows the title again. */
export function useFloatingHeader(isVertical: boolean, list: unknown): Floating {
  const header = use(FloatingContext);
  const { height = 0, offset } = (isVertical && header) || {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new list starts at its top, which resets the header
  useEffect(() => offset?.setValue(0), [offset, list]);
  return { height, renderScrollComponent: offset && (props => <ScrollTracker offset={offset} {...props} />) };
}

/** Moves the header natively while the list scrolls. Through JavaScript it would lag behind the rows. */
function ScrollTracker({ offset, onScroll, ...props }: ScrollViewProps & { offset: Animated.Value }) {
  const handleScroll = useMemo(() => {
    const mapping = [{ nativeEvent: { contentOffset: { y: offset } } }];
    return Animated.event(mapping, { useNativeDriver: Platform.OS !== 'web', listener: onScroll });
  }, [offset, onScroll]);
  return <Animated.ScrollView {...props} onScroll={handleScroll} />;
}

interface Props {
  /** Slides away while the list scrolls down and comes back as soon as it scrolls up. */
  title: ReactNode;
  /** Stays in view below the title: a search field, tabs. */
  bars?: ReactNode;
  /** The list, usually a `PagedList`. */
  children: ReactNode;
}

/** A header above a list. Its title hides while the user scrolls down, which leaves more room for the list. */
export function CollapsingHeader({ title, bars, children }: Props) {
  const { business } = useApp();
  const insets = useSafeAreaInsets();
  const { isBusy, setTitleHeight: reportHeight } = use(TitleContext);
  const [offset] = useState(() => new Animated.Value(0));
  /** -1 while the title slides up with the list, 0 while it stays in view. */
  const [slide] = useState(() => new Animated.Value(-1));
  const [titleHeight, setTitleHeight] = useState(0);
  const [height, setHeight] = useState(0);
  const collapse = useMemo(() => {
    // Pulling the list beyond its top doesn't count as scrolling.
    const scrolled = offset.interpolate({
      inputRange: [0, 1],
      outputRange: [0, 1],
      extrapolateLeft: 'clamp',
    });
    return Animated.multiply(Animated.diffClamp(scrolled, 0, titleHeight), slide);
  }, [offset, slide, titleHeight]);

  useEffect(() => reportHeight(insets.top + titleHeight), [reportHeight, insets.top, titleHeight]);
  // The user can't scroll up under the spinner. So the title comes back with it, for its Back button.
  useEffect(() => {
    if (!isBusy) return;
    Animated.timing(slide, { ...spinnerFade(), toValue: 0 }).start();
    return () => slide.setValue(-1);
  }, [isBusy, slide]);

  const measure = (set: (height: number) => void) => (event: LayoutChangeEvent) =>
    set(event.nativeEvent.layout.height);
  const color = { backgroundColor: business.color_bar_hex };
  return (
    <View style={styles.frame}>
      <StatusIcons on={business.color_bar_hex} />
      <View style={[color, { height: insets.top }]} />
      <View style={styles.frame}>
        <Animated.View
          onLayout={measure(setHeight)}
          style={[styles.header, color, { transform: [{ translateY: collapse }] }]}
        >
          <SafeAreaInsetsContext value={{ ...insets, top: 0 }}>
            <View onLayout={measure(setTitleHeight)}>{title}</View>
            {bars}
          </SafeAreaInsetsContext>
        </Animated.View>
        {height > 0 && <FloatingContext value={{ height, offset }}>{children}</FloatingContext>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  // Rendered before the list, so that the keyboard and screen readers reach it first; the zIndex draws it on top.
  header: { position: 'absolute', zIndex: 1, top: 0, left: 0, right: 0 },
});
