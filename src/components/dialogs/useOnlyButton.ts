import type { RefObject } from 'react';
import type { View } from 'react-native';

/** On phones a finger finds the button. */
export const useOnlyButton = (_dialog: RefObject<View | null>, _isOpen: boolean): void => {};
