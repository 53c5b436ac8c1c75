import { useLayoutEffect, useRef } from 'react';
import { type Text as NativeText, StyleSheet } from 'react-native';
import type { FittedTextProps } from './FittedText';
import { Text } from './Text';

const SMALLEST = 8;
/** Equal widths may differ by up to this much because of rounding. */
const TOLERANCE = 0.1;

/** Whether the text fits, to fractions of a pixel: `scrollWidth` is rounded and hides a small overflow. */
function fits(line: HTMLElement): boolean {
  const letters = document.createRange();
  letters.selectNodeContents(line);
  return letters.getBoundingClientRect().width < line.getBoundingClientRect().width + TOLERANCE;
}

/** Browsers have no `adjustsFontSizeToFit`, so the font size is found by measuring. */
export function FittedText({ text, style }: FittedTextProps) {
  const line = useRef<NativeText>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const fit = () => {
    const element = line.current as unknown as HTMLElement;
    // Tries one size after the other: on some screens the width doesn't shrink in proportion to the size.
    for (let size = fontSize; size >= SMALLEST; size -= 0.5) {
      element.style.fontSize = `${size}px`;
      if (fits(element)) return;
    }
  };
  useLayoutEffect(fit);
  return (
    <Text ref={line} numberOfLines={1} onLayout={fit} style={style}>
      {text}
    </Text>
  );
}
