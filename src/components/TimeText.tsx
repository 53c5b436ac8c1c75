import type { TextProps } from 'react-native';
import { useNow } from '#/device/useNow';
import { Text } from './Text';

interface Props extends Omit<TextProps, 'children'> {
  /** Writes it as it is to be read at that time. */
  children: (now: number) => string;
}

/** A text that goes with the clock, as "5 minutes ago". It alone is drawn again each minute, not what it stands in. */
export function TimeText({ children, ...text }: Props) {
  const now = useNow();
  return <Text {...text}>{children(now)}</Text>;
}
