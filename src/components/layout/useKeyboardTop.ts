import { useEffect, useState } from 'react';
import { Keyboard, type KeyboardEvent, type KeyboardMetrics, Platform } from 'react-native';

const [appears, disappears] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** iPhones that fade the keyboard in ("prefer cross-fade transitions") report 0 as its position. */
const topOf = (keyboard?: KeyboardMetrics) => keyboard?.screenY || undefined;

/** The distance from the window's top to the on-screen keyboard; undefined while the keyboard is closed. */
export function useKeyboardTop(): number | undefined {
  // There is no event if the keyboard is already open when the scene opens, so read its current state.
  const [top, setTop] = useState(() => topOf(Keyboard.metrics()));
  useEffect(() => {
    const follow = (event: KeyboardEvent, newTop?: number) => {
      Keyboard.scheduleLayoutAnimation(event);
      setTop(newTop);
    };
    const subscriptions = [
      Keyboard.addListener(appears, event => follow(event, topOf(event.endCoordinates))),
      Keyboard.addListener(disappears, event => follow(event)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return top;
}
