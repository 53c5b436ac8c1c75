/** A one-time code in its boxes, one digit each. */
export const noDigits = ['', '', '', ''];

interface Entry {
  digits: string[];
  /** The box to go on in; one more than there are when the code is complete. */
  box: number;
}

/**
 * What follows from a text that came into a box. A pasted code, and digits typed faster than the focus
 * moves, run on into the boxes behind it. A whole code begins in the first one: phones that read it from the message
 * put it into whichever has the focus, or into all of them.
 */
export function enterDigits(digits: string[], box: number, text: string): Entry {
  const entered = text.replace(/\D/g, '');
  if (text && !entered) return { digits, box };
  const first = entered.length === digits.length ? 0 : box;
  return {
    digits: digits.map((digit, index) => entered[index - first] ?? (index === box ? '' : digit)),
    box: entered ? Math.min(first + entered.length, digits.length) : Math.max(box - 1, 0),
  };
}
