import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Field } from '#/components/fields/Field';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

const topUpProviders = [
  { name: 'MTC', color: '#0A4DA2' },
  { name: 'TN Mobile', color: '#C8102E' },
] as const;

/** Shows whose phones can be topped up. The number alone decides which of them is. */
export function Provider() {
  const [counter, setCounter] = useState(0);
  const { name, color } = topUpProviders[counter % topUpProviders.length] ?? topUpProviders[0];
  const turn = () => setCounter(counter + 1);
  return (
    <Field label="Select your provider">
      <View style={styles.row}>
        <IconButton icon={ChevronLeft} label="Previous provider" onPress={turn} />
        <View aria-live="polite" style={styles.panel}>
          <Text style={[styles.name, { color }]}>{name}</Text>
        </View>
        <IconButton icon={ChevronRight} label="Next provider" onPress={turn} />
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
