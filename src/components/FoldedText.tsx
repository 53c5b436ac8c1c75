import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApp } from '#/core/user/appContext';
import { LinkedText } from './LinkedText';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { CommonStyles } from './theme';

interface Props {
  text: string;
  /** How many lines show at first. */
  lines: number;
  size?: number;
  /** Shows the whole text somewhere else. Without it, the text unfolds in place. */
  onMore?: () => void;
  /** Turns the web addresses in the text into links. */
  onLink?: (url: string) => void;
  /** Called for a press on the text, outside of its links. */
  onPress?: () => void;
}

/** Shows the first lines of a text, with a button that shows the rest. */
export function FoldedText({ text, ...fold }: Props) {
  return <Fold key={text} text={text} {...fold} />;
}

/** The fewest and the most letters that fit into a line: only texts in between have to be measured. */
const MIN_LINE_LENGTH = 12;
const MAX_LINE_LENGTH = 90;

function Fold({ text, lines, size = 14, onMore, onLink, onPress }: Props) {
  const { business } = useApp();
  const lineHeight = Math.round(size * 1.45);
  const isShort = text.length <= lines * MIN_LINE_LENGTH && !text.includes('\n');
  const [isLong, setLong] = useState(text.length > lines * MAX_LINE_LENGTH);
  const [isOpen, setOpen] = useState(false);
  const whole = useRef<View>(null);
  const needsMeasuring = !isShort && !isLong;
  const measure = () => {
    const { height = 0 } = whole.current?.getBoundingClientRect() ?? {};
    if (height > (lines + 0.5) * lineHeight) setLong(true);
  };
  // Measured before the first paint: otherwise the content below would jump under the user's finger.
  useLayoutEffect(() => {
    if (needsMeasuring) measure();
  });
  const shown = {
    numberOfLines: isLong && !isOpen ? lines : undefined,
    onPress,
    style: { fontSize: size, lineHeight },
  };
  return (
    <View style={styles.fold}>
      <View style={!isLong && { maxHeight: lines * lineHeight, overflow: 'hidden' }}>
        {/* As high as the whole text, to measure it. The parent clips it to the first lines. */}
        <View ref={whole} onLayout={needsMeasuring ? measure : undefined}>
          {onLink ? <LinkedText text={text} onLink={onLink} {...shown} /> : <Text {...shown}>{text}</Text>}
        </View>
      </View>
      {isLong && (
        <Touchable
          aria-expanded={onMore ? undefined : isOpen}
          hitSlop={8}
          onPress={onMore ?? (() => setOpen(!isOpen))}
          style={styles.more}
        >
          <Text style={[styles.label, { color: business.color_main_hex }]}>
            {onMore ? 'Read More' : isOpen ? 'SHOW LESS' : 'READ MORE'}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fold: { alignSelf: 'stretch' },
  more: { alignSelf: 'flex-start', minHeight: 28, justifyContent: 'center' },
  label: { ...CommonStyles.heeboMedium, fontSize: 13 },
});
