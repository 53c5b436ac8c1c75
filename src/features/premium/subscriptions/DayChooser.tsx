import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { RadioMark } from '#/components/fields/RadioMark';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import type { DebitDay } from '../records';

interface Props {
  days: DebitDay[];
  chosen?: DebitDay;
  onChoose: (day: DebitDay) => void;
  onClose: () => void;
}

export function DayChooser({ days, chosen, onChoose, onClose }: Props) {
  return (
    <ModalCard visible label="Choose a date" onClose={onClose} width={0.84}>
      <Text style={styles.title}>Choose a date</Text>
      <View role="radiogroup" aria-label="Choose a date" style={styles.days}>
        {days.map(day => {
          const isChosen = day.id === chosen?.id;
          return (
            <ListRow
              key={day.id}
              role="radio"
              aria-checked={isChosen}
              title={day.name}
              end={<RadioMark isOn={isChosen} />}
              onPress={() => onChoose(day)}
            />
          );
        })}
      </View>
      <Button label="CLOSE" kind="primary" onPress={onClose} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboMedium, fontSize: 17 },
  days: { alignSelf: 'stretch', marginVertical: 12 },
});
