import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Button } from '#/components/Button';
import { Field } from '#/components/fields/Field';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { formatPrice } from '#/core/money';
import { notify } from '#/core/notify';
import { PinLocationModal } from './PinLocationModal';
import { addressText, canSave, type Delivery, missingForAddress } from './rules';
import { SaveLocationModal } from './SaveLocationModal';

interface Props {
  delivery: Delivery;
  onChange: (delivery: Delivery) => void;
  onSave: () => void;
}

const parts = [
  ['street_name', 'Apt, Unit, House #, Street name'],
  ['suburb', 'Suburb'],
  ['town', 'Town'],
] as const;

/** For a new address: typed, shown on the map and named, it can be saved and chosen. */
export function AddressForm({ delivery, onChange, onSave }: Props) {
  const [step, setStep] = useState<'map' | 'name' | null>(null);
  const { town, pin, addressName } = delivery;

  const openMap = () => {
    if (town) setStep('map');
    else notify.alert('Info', 'Please input your address first');
  };
  const confirmName = () => {
    const missing = missingForAddress(delivery);
    if (missing) return notify.alert('Error', missing);
    setStep(null);
    onSave();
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
              onChangeText={text => onChange({ ...delivery, [part]: text })}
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
      {canSave(delivery) && (
        <Button label="SAVE THIS ADDRESS" kind="primary" onPress={() => setStep('name')} />
      )}
      {step === 'map' && (
        <PinLocationModal
          address={addressText(delivery)}
          town={town.trim()}
          onConfirm={position => {
            setStep(null);
            onChange({ ...delivery, pin: position });
          }}
          onClose={() => setStep(null)}
        />
      )}
      <SaveLocationModal
        visible={step === 'name'}
        name={addressName}
        onChange={name => onChange({ ...delivery, addressName: name })}
        onConfirm={confirmName}
        onClose={() => setStep(null)}
      />
    </>
  );
}

const styles = StyleSheet.create({ text: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 } });
