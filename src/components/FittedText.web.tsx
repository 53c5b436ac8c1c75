import { useLayoutEffect, useRef } from 'react';
import { type Text as NativeText, StyleSheet } from 'react-native';
import type { FittedTextProps } from './FittedText';
import { Text } from './Text';

/** Browsers make no text smaller by themselves. */
export function FittedText({ text, style }: FittedTextProps) {
  const line = useRef<NativeText>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const fit = () => {
    const element = line.current as unknown as HTMLElement;
    element.style.fontSize = `${fontSize}px`;
    const { clientWidth, scrollWidth } = element;
    if (scrollWidth > clientWidth)
      element.style.fontSize = `${(fontSize * clientWidth) / (scrollWidth + 1)}px`;
  };
  useLayoutEffect(fit);
  return (
    <Text ref={line} numberOfLines={1} onLayout={fit} style={style}>
      {text}
    </Text>
  );
}
