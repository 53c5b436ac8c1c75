import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useFrame } from '../layout/useFrame';

interface Props<Page> {
  pages: Page[];
  /** In milliseconds. */
  turnAfter: number;
  /** The first page stands behind the last one as well; what can be pressed there must not take the focus again. */
  renderPage: (page: Page, index: number, isAgain: boolean) => ReactNode;
}

/** Turns its pages by itself, round and round; a finger on it holds it. Each is as wide as the frame. */
export function Carousel<Page>({ pages, turnAfter, renderPage }: Props<Page>) {
  const { width } = useFrame();
  const scroller = useRef<ScrollView>(null);
  const [place, setPlace] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const count = pages.length;
  // From the first page behind the last one it goes on without running back.
  const row = count > 1 ? [...pages, ...pages.slice(0, 1)] : pages;

  const turn = useEffectEvent(() => {
    const isAtEnd = place === count;
    if (isAtEnd) scroller.current?.scrollTo({ x: 0, animated: false });
    scroller.current?.scrollTo({ x: (isAtEnd ? 1 : place + 1) * width, animated: true });
  });
  // An interval, not one timer for each page: while another scene covers the pages, scrolling has no effect.
  useEffect(() => {
    if (count < 2 || isHeld) return;
    const timer = setInterval(turn, turnAfter);
    return () => clearInterval(timer);
  }, [count, isHeld, turnAfter]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      contentContainerStyle={styles.pages}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={50}
      onScroll={({ nativeEvent }) => setPlace(Math.round(nativeEvent.contentOffset.x / width))}
      onTouchStart={() => setHeld(true)}
      onTouchEnd={() => setHeld(false)}
      onTouchCancel={() => setHeld(false)}
      // On phones the touch ends for the application when it becomes a drag.
      onScrollBeginDrag={() => setHeld(true)}
      onScrollEndDrag={() => setHeld(false)}
    >
      {row.map((page, index) => {
        const isAgain = index === count;
        return (
          <View
            key={isAgain ? 'again' : String(index)}
            aria-hidden={isAgain}
            style={[styles.page, { width }]}
          >
            {renderPage(page, index % count, isAgain)}
          </View>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  pages: { height: '100%' },
  page: { height: '100%', alignItems: 'center' },
});
