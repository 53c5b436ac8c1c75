import { useRef } from 'react';
import type { LayoutChangeEvent, LayoutRectangle, ScrollView } from 'react-native';
import { getFrame } from './useFrame';

type Key = string | number;

/**
 * For a bar of tabs that scrolls sideways: the one that is pressed moves so far into view that its neighbours show.
 * With a mouse there is hardly another way to them.
 */
export function useTabsInView() {
  const bar = useRef<ScrollView>(null);
  const places = useRef(new Map<Key, LayoutRectangle>());
  const show = (key: Key, animated = true) => {
    const place = places.current.get(key);
    if (!place) return;
    // One with a long name needs the room for itself.
    const before = Math.min(place.width, Math.max(0, (getFrame().width - place.width) / 2));
    bar.current?.scrollTo({ x: place.x - before, animated });
  };
  /** The tab that the bar starts with may stand beyond its edge. */
  const measure = (key: Key, isSelected: boolean) => (event: LayoutChangeEvent) => {
    places.current.set(key, event.nativeEvent.layout);
    if (isSelected) show(key, false);
  };
  return { bar, show, measure };
}
