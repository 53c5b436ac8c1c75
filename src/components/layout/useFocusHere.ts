import { type RefObject, useRef } from 'react';
import type { View } from 'react-native';

/** Phones move the focus by themselves, to what isn't hidden. */
export const useFocusHere = (_isHere = true): RefObject<View | null> => useRef(null);
