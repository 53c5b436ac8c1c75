import { useEffect, useState } from 'react';
import { Keyboard, type KeyboardEvent, type KeyboardMetrics, Platform } from 'react-native';

const [appears, disappears] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** An iPhone that fades its keyboard in tells no place for it. */
const topOf = (keyboard?: KeyboardMetrics) => keyboard?.screenY || undefined;

/** How far below the window's upper edge the on-screen keyboard begins; undefined while it is down. */
export function useKeyboardTop(): number | undefined {
  // A scene that opens while the keyboard stays up is told of no change.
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
