import { useRef } from 'react';
import type { LayoutChangeEvent, LayoutRectangle, ScrollView } from 'react-native';
import { getFrame } from './useFrame';

type Key = string | number;

/**
 * For a tab bar that scrolls sideways: a pressed tab scrolls so far into view that its neighbours show as well.
 * Mouse users can hardly reach those otherwise.
 */
export function useTabsInView() {
  const bar = useRef<ScrollView>(null);
  const places = useRef(new Map<Key, LayoutRectangle>());
  const show = (key: Key, animated = true) => {
    const place = places.current.get(key);
    if (!place) return;
    // A tab with a long name leaves less room for its neighbour.
    const before = Math.min(place.width, Math.max(0, (getFrame().width - place.width) / 2));
    bar.current?.scrollTo({ x: place.x - before, animated });
  };
  /** Stores a tab's position. The tab that is selected first may be out of view, so the bar scrolls to it. */
  const measure = (key: Key, isSelected: boolean) => (event: LayoutChangeEvent) => {
    places.current.set(key, event.nativeEvent.layout);
    if (isSelected) show(key, false);
  };
  return { bar, show, measure };
}
