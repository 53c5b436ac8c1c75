import type { BusinessTheme } from './records';

const WHITE = '#ffffff';
const BLACK = '#000000';

/** For texts, and for large ones such as titles. */
const READABLE = 4.5;
const READABLE_LARGE = 3;

/** Red, green and blue of "#rrggbb" or "#rgb", from 0 to 255. What shines through "#rrggbbaa" is white. */
function partsOf(color: string): number[] {
  const isShort = color.length < 6;
  const digits = color.slice(1).match(isShort ? /./g : /../g) ?? [];
  const parts = digits.map(part => Number.parseInt(isShort ? part + part : part, 16));
  const [red = 0, green = 0, blue = 0, opacity = 255] = parts;
  return [red, green, blue].map(part => 255 + ((part - 255) * opacity) / 255);
}

/** How bright the eye finds it, from 0 to 1. */
function brightness(color: string): number {
  const [red = 0, green = 0, blue = 0] = partsOf(color).map(part => {
    const share = part / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** From 1, where nothing can be told apart, to 21. */
export function contrast(one: string, other: string): number {
  const [darker = 0, lighter = 0] = [brightness(one), brightness(other)].sort((a, b) => a - b);
  return (lighter + 0.05) / (darker + 0.05);
}

/** White or black: one of them can be read on any colour. */
export const textOn = (ground: string): string =>
  contrast(WHITE, ground) >= READABLE || !(contrast(BLACK, ground) >= READABLE) ? WHITE : BLACK;

/** A title's first word, and the others: white and black where both can be read. */
export function titleOn(ground: string): [first: string, others: string] {
  const areBoth = [WHITE, BLACK].every(color => contrast(color, ground) >= READABLE_LARGE);
  return areBoth ? [WHITE, BLACK] : [textOn(ground), textOn(ground)];
}

/** The colour, as much darker as it takes to be read on white, and white on it. */
export function readable(color: string): string {
  const shares = Array.from({ length: 50 }, (_, step) => 1 - step / 50);
  const share = shares.find(share => contrast(WHITE, darker(color, share)) >= READABLE);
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

/** A business's colours as scenes draw with them: on white, or under white. */
export interface Branding extends BusinessTheme {
  /** As the business has chosen it, for the bars across a scene. What lies on them asks `textOn`. */
  color_bar_hex: string;
}

export function brandingOf(theme: BusinessTheme): Branding {
  const main = drawable(theme.color_main_hex);
  return {
    ...theme,
    color_main_hex: readable(main),
    color_secondary_hex: readable(drawable(theme.color_secondary_hex)),
    color_bar_hex: main,
  };
}

/** Some have got one "#" too many. What is no colour would leave white texts on white: those can be read on black. */
function drawable(color: string): string {
  const digits = /^#+((?:[\da-f]{3,4}){1,2})$/i.exec(color)?.[1];
  return digits ? `#${digits}` : BLACK;
}
