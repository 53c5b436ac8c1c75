import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { Field } from '#/components/fields/Field';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

const topUpProviders = [
  { name: 'MTC', color: '#0A4DA2' },
  { name: 'TN Mobile', color: '#C8102E' },
] as const;

interface Props {
  /** The index in `topUpProviders`. */
  provider: number;
  onChange: (provider: number) => void;
}

/**
 * Shows the operators whose phones can be topped up. The choice isn't sent: the platform finds the operator
 * by the phone number.
 */
export function Provider({ provider, onChange }: Props) {
  const { name, color } = topUpProviders[provider] ?? topUpProviders[0];
  const turn = (step: number) => () =>
    onChange((provider + step + topUpProviders.length) % topUpProviders.length);
  return (
    <Field label="Select your provider">
      <View style={styles.row}>
        <IconButton icon={ChevronLeft} label="Previous provider" onPress={turn(-1)} />
        <View aria-live="polite" style={styles.panel}>
          <Text style={[styles.name, { color }]}>{name}</Text>
        </View>
        <IconButton icon={ChevronRight} label="Next provider" onPress={turn(1)} />
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  panel: {
    width: '50%',
    height: 80,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
  name: { ...CommonStyles.heeboBold, fontSize: 24 },
});
