import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { CheckRow } from '#/components/fields/CheckRow';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { isOn } from '#/core/platform/read';
import { MOST_LINES } from '../lines';
import type { Lottery } from '../records';
import { Box } from './Box';

interface AddOns {
  plusOne: boolean;
  plusTwo: boolean;
}

interface Props {
  lotto: Lottery;
  lines: number;
  onMore: () => void;
  onFewer: () => void;
  addOns: AddOns;
  onChange: (addOns: AddOns) => void;
}

/** The number of lines, and the additional draws to play. */
export function Settings({ lotto, lines, onMore, onFewer, addOns, onChange }: Props) {
  const { line_price, line_price_currency, plus1, plus2 } = lotto;
  const hasOne = isOn(plus1?.allowed);
  const hasTwo = isOn(plus2?.allowed);
  return (
    <Box label="SETTINGS">
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={styles.title}>Lines</Text>
          <Text style={styles.detail}>
            {line_price_currency} {line_price} per line
          </Text>
        </View>
        <IconButton icon={Minus} label="One line less" disabled={lines === 1} onPress={onFewer} />
        <Text aria-live="polite" aria-label={lines === 1 ? '1 line' : `${lines} lines`} style={styles.count}>
          {lines}
        </Text>
        <IconButton icon={Plus} label="One line more" disabled={lines === MOST_LINES} onPress={onMore} />
      </View>
      {hasOne && (
        <AddOn
          title={hasTwo ? 'Play Lotto Plus 1?' : 'Play Lotto Plus?'}
          lotto={lotto}
          price={plus1?.line_plus1_price}
          estimate={plus1?.estimate}
          isChecked={addOns.plusOne}
          onChange={plusOne => onChange({ ...addOns, plusOne })}
        />
      )}
      {hasTwo && (
        <AddOn
          title="Play Lotto Plus 2?"
          lotto={lotto}
          price={plus2?.line_plus2_price}
          estimate={plus2?.estimate}
          isChecked={addOns.plusTwo}
          onChange={plusTwo => onChange({ ...addOns, plusTwo })}
        />
      )}
    </Box>
  );
}

interface AddOnProps {
  title: string;
  lotto: Lottery;
  price?: number | string;
  estimate?: number | string;
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
}

const AddOn = ({ title, lotto, price, estimate, isChecked, onChange }: AddOnProps) => (
  <View>
    <CheckRow label={title} isChecked={isChecked} onChange={onChange}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.detail}>
        Check to play. {lotto.line_price_currency} {price} per game
      </Text>
    </CheckRow>
    <Text style={styles.banner}>
      Estimated Jackpot: {lotto.currency} {estimate}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1 },
  title: { ...CommonStyles.heeboMedium, fontSize: 15 },
  detail: { fontSize: 13, color: Colors.GREY_3 },
  count: { ...CommonStyles.heeboBold, minWidth: 28, fontSize: 18, textAlign: 'center' },
  banner: {
    ...CommonStyles.heeboMedium,
    marginTop: 4,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 8,
    fontSize: 13,
    backgroundColor: Colors.ACCENT,
  },
});
