import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { SelectField } from '#/components/fields/SelectField';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import type { DeliveryRoute } from '../records';

interface Props {
  areas: DeliveryRoute[];
  area: DeliveryRoute | null;
  onChange: (area: DeliveryRoute) => void;
}

/** Selects one of the areas to which a business delivers, each with its fee. */
export function DeliveryAreaField({ areas, area, onChange }: Props) {
  const [isOpen, setOpen] = useState(false);
  const price = usePrice();
  const { color_main_hex } = useApp().business;
  const close = () => setOpen(false);
  return (
    <>
      <SelectField
        label="STEP 1: DELIVERY AREA"
        text={area?.description ?? ''}
        placeholder="No Area Selected"
        onPress={() => setOpen(true)}
      />
      <ModalCard visible={isOpen} onClose={close} label="Select an option" width={0.86}>
        <Text role="heading" style={styles.title}>
          Select an option
        </Text>
        <View style={styles.areas}>
          {areas.map(route => (
            <ListRow
              key={route.id}
              title={route.description}
              end={<Text style={[styles.fee, { color: color_main_hex }]}>{price(route.amount)}</Text>}
              onPress={() => {
                close();
                onChange(route);
              }}
            />
          ))}
        </View>
        <ButtonRow buttons={[{ label: 'CLOSE', kind: 'outline', onPress: close }]} />
      </ModalCard>
    </>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboMedium, fontSize: 17 },
  areas: { alignSelf: 'stretch', marginTop: 8 },
  fee: { ...CommonStyles.heeboMedium, fontSize: 14 },
});
