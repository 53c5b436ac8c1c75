import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Button } from '#/components/Button';
import { Field } from '#/components/fields/Field';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { formatPrice } from '#/core/formats/money';
import { notify } from '#/core/notices/notify';
import { PinLocationModal } from './PinLocationModal';
import { addressText, canSave, type Delivery, typePart } from './rules';

interface Props {
  delivery: Delivery;
  onChange: (change: Partial<Delivery>) => void;
  /** Called when the address is complete, to name and save it. */
  onSave: () => void;
}

const parts = [
  ['street_name', 'Apt, Unit, House #, Street name'],
  ['suburb', 'Suburb'],
  ['town', 'Town'],
] as const;

/** The form for a new address. It can be saved once it is typed and its position confirmed on the map. */
export function AddressForm({ delivery, onChange, onSave }: Props) {
  const [isMapOpen, setMapOpen] = useState(false);
  const { town, pin } = delivery;

  const openMap = () => {
    if (town) setMapOpen(true);
    else notify.alert('Info', 'Please input your address first');
  };

  return (
    <>
      <Field label="STEP 2: DROP-OFF ADDRESS">
        <Form onSubmit={openMap}>
          {parts.map(([part, name]) => (
            <TextInput
              key={part}
              aria-label={name}
              placeholder={name}
              autoCorrect={false}
              value={delivery[part]}
              onChangeText={text => onChange(typePart(part, text))}
              style={CommonStyles.textInputStyle}
            />
          ))}
        </Form>
      </Field>
      <Field label="STEP 3: PIN YOUR LOCATION">
        <Button label="CHOOSE ON MAP" kind="outline" icon={icons.directions} onPress={openMap} />
        {pin && (
          <Text aria-live="polite" style={styles.text}>
            Pinned location: {formatPrice(pin.longitude)}, {formatPrice(pin.latitude)}
          </Text>
        )}
      </Field>
      {canSave(delivery) && <Button label="SAVE THIS ADDRESS" kind="primary" onPress={onSave} />}
      {isMapOpen && (
        <PinLocationModal
          address={addressText(delivery)}
          town={town.trim()}
          onConfirm={position => {
            setMapOpen(false);
            onChange({ pin: position });
          }}
          onClose={() => setMapOpen(false)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ text: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 } });
