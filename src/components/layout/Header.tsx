import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { textOn, titleOn } from '#/core/formats/colors';
import { goBack } from '#/core/navigation/back';
import { useApp } from '#/core/user/appContext';
import { IconButton } from '../IconButton';
import { Text } from '../Text';
import { CommonStyles } from '../theme';
import { BarTextColorContext } from './bar';
import { StatusIcons } from './StatusIcons';

interface Props {
  /** The first word is white and the rest black; all in one colour with `plain`, or if only one is readable. */
  title?: string;
  plain?: boolean;
  /** By default what the phone's back button does; null for no arrow. */
  onBack?: (() => void) | null;
  /** Drawn at the left end, where the arrow would be. So it needs `onBack={null}`. */
  start?: ReactNode;
  action?: ReactNode;
  /** By default the business colour. */
  color?: string;
  /** Replaces the title. */
  children?: ReactNode;
}

/** Titles with more letters than this get a smaller font, to fit on a small phone. */
const LONG = 20;

/**
 * A title can join several words with no-break spaces, so that all of them count as its first word. The font
 * doesn't have that character, so this replaces it with a normal space.
 */
const withPlainBlanks = (words: string) => words.replace(/\u00a0/g, ' ');

/** The coloured bar at the top of scenes and full-screen modals. */
export function Header({
  title = '',
  plain = false,
  onBack = goBack,
  start,
  action,
  color,
  children,
}: Props) {
  const { business } = useApp();
  const { top } = useSafeAreaInsets();
  const [first = '', ...rest] = plain ? [title] : title.split(' ');
  const size = title.length > LONG && styles.small;
  const ground = color ?? business.color_bar_hex;
  const [firstColor, restColor] = titleOn(ground);
  return (
    <View style={{ backgroundColor: ground, paddingTop: top }}>
      <StatusIcons on={ground} />
      <BarTextColorContext value={textOn(ground)}>
        <View style={styles.row}>
          <View style={styles.side}>
            {start}
            {onBack && <IconButton icon={ArrowLeft} label="Back" onPress={onBack} />}
          </View>
          {children ?? (
            <Text
              numberOfLines={1}
              role="heading"
              // This is also the colour of the "…" of a title that is cut off.
              style={[styles.title, { color: rest.length ? restColor : firstColor }, size]}
            >
              <Text style={[styles.first, { color: firstColor }, size]}>{withPlainBlanks(first)}</Text>
              {rest.map(word => ` ${word}`)}
            </Text>
          )}
          <View style={[styles.side, styles.end]}>{action}</View>
        </View>
      </BarTextColorContext>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 56, flexDirection: 'row', alignItems: 'center' },
  side: { minWidth: 52, alignItems: 'flex-start', paddingHorizontal: 4 },
  end: { alignItems: 'flex-end' },
  title: { ...CommonStyles.headerDimboBlack, flex: 1, textAlign: 'center' },
  first: CommonStyles.headerDimboWhite,
  small: { fontSize: 21 },
});
