import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Phones have no keyboard focus to move to the button. */
export const useOnlyButton = (_dialog: RefObject<View | null>, _isOpen: boolean): void => {};
