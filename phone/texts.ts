import { readFileSync } from 'node:fs';
import { type Font, parse } from 'opentype.js';
import type { TextStyle } from 'react-native';
import { fonts } from '../app.config';

/** The font of the amenity icons, which comes with the icon package. */
const FontAwesome =
  'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/FontAwesome.ttf';

const loaded = new Map<string, Font>();

function fontOf({ fontFamily = '' }: TextStyle): Font {
  const known = loaded.get(fontFamily);
  if (known) return known;
  const path = { ...fonts, FontAwesome }[fontFamily];
  if (!path) throw new Error(`No font "${fontFamily}" comes with the application`);
  const font = parse(new Uint8Array(readFileSync(path)).buffer);
  loaded.set(fontFamily, font);
  return font;
}

const widths = new Map<string, number>();

/** Widths are cached, because looking up glyphs is slow and the same words come again and again. */
function widthOf(word: string, style: TextStyle): number {
  const { fontFamily, fontSize = 14, letterSpacing = 0, textTransform } = style;
  const key = `${fontFamily} ${textTransform} ${word}`;
  let width = widths.get(key);
  if (width === undefined) {
    const font = fontOf(style);
    const glyphs = font.stringToGlyphs(textTransform === 'uppercase' ? word.toUpperCase() : word);
    width = glyphs.reduce((sum, { advanceWidth = 0 }) => sum + advanceWidth, 0) / font.unitsPerEm;
    widths.set(key, width);
  }
  return width * fontSize + word.length * letterSpacing;
}

function lineHeightOf(style: TextStyle): number {
  const { ascender, descender, unitsPerEm } = fontOf(style);
  return style.lineHeight ?? ((ascender - descender) / unitsPerEm) * (style.fontSize ?? 14);
}

export interface Run {
  text: string;
  style: TextStyle;
}

/** Measures a text as a phone breaks it into lines, in the fonts of the application. */
export function measureText(runs: Run[], room: number, mostLines = Number.POSITIVE_INFINITY) {
  let [lines, line, widestLine, widestWord] = [1, 0, 0, 0];
  for (const { text, style } of runs) {
    for (const [, word = '', gap = ''] of text.matchAll(/(\S*)(\s*)/g)) {
      const width = widthOf(word, style);
      const isTooLong = line > 0 && line + width > room;
      if (isTooLong) line = 0;
      line += width;
      widestLine = Math.max(widestLine, line);
      widestWord = Math.max(widestWord, width);
      line = gap.includes('\n') ? 0 : line + widthOf(gap, style);
      lines += Number(isTooLong) + gap.split('\n').length - 1;
    }
  }
  const lineHeight = Math.max(0, ...runs.map(({ style }) => lineHeightOf(style)));
  return { width: Math.min(widestLine, room), height: Math.min(lines, mostLines) * lineHeight, widestWord };
}
