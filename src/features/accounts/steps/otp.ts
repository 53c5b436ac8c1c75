/** An empty one-time code, with one string for each box. */
export const noDigits = ['', '', '', ''];

interface Entry {
  digits: string[];
  /** The index of the box to focus next; `digits.length` once the last one is filled. */
  box: number;
}

/**
 * Applies a text that was entered into a box. Pasted text, and digits typed faster than the focus moves,
 * continue in the next boxes. A whole code always starts in the first box: phones that read it from the text
 * message fill it into the focused box, or into all of them.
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
