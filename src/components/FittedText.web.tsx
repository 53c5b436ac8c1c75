import { useLayoutEffect, useRef } from 'react';
import { type Text as NativeText, StyleSheet } from 'react-native';
import type { FittedTextProps } from './FittedText';
import { Text } from './Text';

const SMALLEST = 8;
/** Widths that are the same may differ by less. */
const EXACT = 0.1;

/** To the fraction: a browser names its sizes rounded, and cuts off what is a little too wide. */
function isWhole(line: HTMLElement): boolean {
  const letters = document.createRange();
  letters.selectNodeContents(line);
  return letters.getBoundingClientRect().width < line.getBoundingClientRect().width + EXACT;
}

/** Browsers make no text smaller by themselves. */
export function FittedText({ text, style }: FittedTextProps) {
  const line = useRef<NativeText>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const fit = () => {
    const element = line.current as unknown as HTMLElement;
    // Step by step: on some screens letters don't get narrower with each fraction of their size.
    for (let size = fontSize; size >= SMALLEST; size -= 0.5) {
      element.style.fontSize = `${size}px`;
      if (isWhole(element)) return;
    }
  };
  useLayoutEffect(fit);
  return (
    <Text ref={line} numberOfLines={1} onLayout={fit} style={style}>
      {text}
    </Text>
  );
}
