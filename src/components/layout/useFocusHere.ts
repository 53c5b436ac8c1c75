import { type RefObject, useRef } from 'react';
import type { View } from 'react-native';

/** Phones move the screen reader's focus by themselves, to content that isn't hidden. */
export const useFocusHere = (_isHere = true): RefObject<View | null> => useRef(null);
