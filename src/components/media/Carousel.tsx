import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useFrame } from '../layout/useFrame';

interface Props<Page> {
  pages: Page[];
  /** How long a page shows, in milliseconds. */
  turnAfter: number;
  /** `isRepeated` is true for the copy of the first page behind the last one: its controls must not get the focus. */
  renderPage: (page: Page, index: number, isRepeated: boolean) => ReactNode;
}

/** Turns its full-width pages by itself in an endless loop, except while a finger touches it. */
export function Carousel<Page>({ pages, turnAfter, renderPage }: Props<Page>) {
  const { width } = useFrame();
  const scroller = useRef<ScrollView>(null);
  const [place, setPlace] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const count = pages.length;
  // The copy of the first page at the end lets the loop go on without scrolling back through all pages.
  const row = count > 1 ? [...pages, ...pages.slice(0, 1)] : pages;

  const turn = useEffectEvent(() => {
    const isAtEnd = place === count;
    if (isAtEnd) scroller.current?.scrollTo({ x: 0, animated: false });
    scroller.current?.scrollTo({ x: (isAtEnd ? 1 : place + 1) * width, animated: true });
  });
  // An interval, not a timeout per page: scrolling has no effect while another scene covers the carousel, so `place`
  // wouldn't change and start the next timeout.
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
      // On phones the touch events end when the touch becomes a drag.
      onScrollBeginDrag={() => setHeld(true)}
      onScrollEndDrag={() => setHeld(false)}
    >
      {row.map((page, index) => {
        const isRepeated = index === count;
        return (
          <View
            key={isRepeated ? 'again' : String(index)}
            aria-hidden={isRepeated}
            style={[styles.page, { width }]}
          >
            {renderPage(page, index % count, isRepeated)}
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
