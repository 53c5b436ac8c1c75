import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Field } from '#/components/fields/Field';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

interface Props {
  name: string;
  number: string;
  onChange: () => void;
}

/** The account whose bill is paid, with a button to change it. */
export function SelectedAccount({ name, number, onChange }: Props) {
  return (
    <Field label="Selected account">
      <View style={styles.panel}>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text numberOfLines={1}>{number}</Text>
        </View>
        <Button label="CHANGE" kind="primary" small onPress={onChange} />
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 10,
    backgroundColor: Colors.GREY_1,
  },
  texts: { flex: 1, gap: 2 },
  name: { ...CommonStyles.heeboMedium, fontSize: 16 },
});
