import type { BusinessTheme } from '../platform/records';

const WHITE = '#ffffff';
const BLACK = '#000000';

/** The lowest contrast at which normal text and large text, such as titles, can be read. */
const READABLE = 4.5;
const READABLE_LARGE = 3;

/** Red, green and blue of "#rrggbb" or "#rgb", from 0 to 255. Transparent colours are mixed with white. */
function partsOf(color: string): number[] {
  const isShort = color.length < 6;
  const digits = color.slice(1).match(isShort ? /./g : /../g) ?? [];
  const parts = digits.map(part => Number.parseInt(isShort ? part + part : part, 16));
  const [red = 0, green = 0, blue = 0, opacity = 255] = parts;
  return [red, green, blue].map(part => 255 + ((part - 255) * opacity) / 255);
}

/** The relative luminance of a colour, from 0 (black) to 1 (white). */
function brightness(color: string): number {
  const [red = 0, green = 0, blue = 0] = partsOf(color).map(part => {
    const share = part / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** The contrast ratio of two colours, from 1 (equally bright) to 21 (black and white). */
export function contrast(one: string, other: string): number {
  const [darker = 0, lighter = 0] = [brightness(one), brightness(other)].sort((a, b) => a - b);
  return (lighter + 0.05) / (darker + 0.05);
}

const isReadable = (text: string, ground: string, least = READABLE) => contrast(text, ground) >= least;

/** The text colour for a background: white where it can be read, else black. */
export const textOn = (ground: string): string =>
  isReadable(WHITE, ground) || !isReadable(BLACK, ground) ? WHITE : BLACK;

/** The colours of a title's first word and of the others: white and black if both can be read. */
export function titleOn(ground: string): [first: string, others: string] {
  const areBoth = [WHITE, BLACK].every(color => isReadable(color, ground, READABLE_LARGE));
  return areBoth ? [WHITE, BLACK] : [textOn(ground), textOn(ground)];
}

/** Darkens a colour until it can be read on white, and white text on it. */
export function darkenUntilReadable(color: string): string {
  const shares = Array.from({ length: 50 }, (_, step) => 1 - step / 50);
  const share = shares.find(share => isReadable(WHITE, darker(color, share)));
  return share === undefined || share === 1 ? color : darker(color, share);
}

const darker = (color: string, share: number) =>
  `#${partsOf(color)
    .map(part =>
      Math.floor(part * share)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

/** The colours of a business, darkened so that they can be read on white, and white text on them. */
export interface Branding extends BusinessTheme {
  /** The main colour as the business has chosen it, for headers and tab bars. Use `textOn` for text on it. */
  color_bar_hex: string;
}

export function brandingOf(theme: BusinessTheme): Branding {
  const main = drawable(theme.color_main_hex);
  return {
    ...theme,
    color_main_hex: darkenUntilReadable(main),
    color_secondary_hex: darkenUntilReadable(drawable(theme.color_secondary_hex)),
    color_bar_hex: main,
  };
}

/** Some colours come with two "#". Invalid ones become black, because white text on white can't be read. */
function drawable(color: string): string {
  const digits = /^#+((?:[\da-f]{3,4}){1,2})$/i.exec(color)?.[1];
  return digits ? `#${digits}` : BLACK;
}
