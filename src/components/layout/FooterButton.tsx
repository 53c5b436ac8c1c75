import { createContext, use } from 'react';
import { Button, type ButtonProps } from '../Button';
import { Footer } from './Footer';
import { useKeyboardShown } from './useKeyboardShown';

/** True while it takes long to save the form: its button then shows a spinner, and its changes can't be undone. */
export const SavingContext = createContext(false);

/** The wide button at the bottom that leads to the next step. Hidden while the on-screen keyboard is open. */
export function FooterButton(button: ButtonProps) {
  const isSaving = use(SavingContext);
  if (useKeyboardShown()) return null;
  return (
    <Footer>
      <Button kind="primary" busy={isSaving} {...button} />
    </Footer>
  );
}
