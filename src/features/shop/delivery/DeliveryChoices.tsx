import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Truck from 'lucide-react-native/icons/truck';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Button } from '#/components/Button';
import { Field } from '#/components/fields/Field';
import { Form } from '#/components/fields/Form';
import { RadioMark } from '#/components/fields/RadioMark';
import { TextInput } from '#/components/fields/TextInput';
import type { Icon } from '#/components/IconButton';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { formatPrice } from '#/core/money';
import { notify } from '#/core/notify';
import { sameId } from '#/core/read';
import type { DeliveryInfo } from '../records';
import { DeliveryAreaField } from './DeliveryAreaField';
import { PinLocationModal } from './PinLocationModal';
import {
  addressText,
  canCollect,
  canDeliver,
  canSave,
  chooseAddress,
  type Delivery,
  missingForAddress,
  typeAddress,
} from './rules';
import { SaveLocationModal } from './SaveLocationModal';

interface Props {
  info: DeliveryInfo;
  delivery: Delivery;
  onChange: (delivery: Delivery) => void;
  onSaveAddress: () => void;
}

const LONGEST_MESSAGE = 300;

/** Collection or delivery; for a delivery its area, its address and a message to the merchant. */
export function DeliveryChoices({ info, delivery, onChange, onSaveAddress }: Props) {
  const { option, area, user_message, isNewAddress } = delivery;
  return (
    <>
      <Text role="heading" style={styles.title}>
        Choose a delivery option
      </Text>
      {canCollect(info) && (
        <Way
          icon={ShoppingBag}
          title="Self Collection"
          text="You'll get a message from the merchant you bought from, letting you know when your order is ready for collection."
          isOn={option === 'COLLECT'}
          onPress={() => onChange({ ...delivery, option: 'COLLECT' })}
        />
      )}
      {canDeliver(info) && (
        <Way
          icon={Truck}
          title="Delivery"
          text="The merchant will drop off your order. Just give us the address."
          isOn={option === 'DELIVERY'}
          onPress={() =>
            option !== 'DELIVERY' && onChange({ ...delivery, option: 'DELIVERY', isNewAddress: false })
          }
        />
      )}
      {!canCollect(info) && !canDeliver(info) && (
        <Text style={styles.text}>This business can't take orders at the moment.</Text>
      )}
      {option === 'DELIVERY' && (
        <>
          <DeliveryAreaField
            areas={info.delivery_routes}
            area={area}
            onChange={chosen => onChange({ ...delivery, area: chosen })}
          />
          {isNewAddress || !info.user_addresses.length ? (
            <NewAddress delivery={delivery} onChange={onChange} onSave={onSaveAddress} />
          ) : (
            <SavedAddresses info={info} delivery={delivery} onChange={onChange} />
          )}
          <Field label="ADD A MESSAGE">
            <TextInput
              placeholder="Description"
              multiline
              maxLength={LONGEST_MESSAGE}
              autoCorrect={false}
              value={user_message}
              onChangeText={text => onChange({ ...delivery, user_message: text })}
              style={[CommonStyles.textInputStyle, styles.message]}
            />
          </Field>
        </>
      )}
    </>
  );
}

interface WayProps {
  icon: Icon;
  title: string;
  text: string;
  isOn: boolean;
  onPress: () => void;
}

function Way({ icon: Drawing, title, text, isOn, onPress }: WayProps) {
  return (
    <Touchable role="radio" aria-label={title} aria-checked={isOn} onPress={onPress} style={styles.way}>
      <View style={styles.circle}>
        <Drawing size={26} color={Colors.PRIMARY_COLOR} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.wayTitle}>{title}</Text>
        <Text style={styles.text}>{text}</Text>
      </View>
      <RadioMark isOn={isOn} />
    </Touchable>
  );
}

type ChoiceProps = Pick<Props, 'info' | 'delivery' | 'onChange'>;

function SavedAddresses({ info, delivery, onChange }: ChoiceProps) {
  return (
    <Field label="STEP 2: CHOOSE AN ADDRESS">
      <View role="radiogroup" aria-label="Addresses">
        {info.user_addresses.map(address => {
          const isOn = sameId(delivery.address?.id, address.id);
          return (
            <ListRow
              key={address.id}
              role="radio"
              aria-checked={isOn}
              title={address.nickname}
              detail={address.line_1}
              end={<RadioMark isOn={isOn} />}
              onPress={() => onChange(chooseAddress(delivery, address))}
            >
              <Text style={styles.text}>{`${address.line_2} ${address.line_3}`}</Text>
            </ListRow>
          );
        })}
      </View>
      <Button label="ADD NEW ADDRESS" kind="outline" onPress={() => onChange(typeAddress(delivery))} />
    </Field>
  );
}

interface NewAddressProps extends Pick<Props, 'delivery' | 'onChange'> {
  onSave: () => void;
}

const parts = [
  ['street_name', 'Apt, Unit, House #, Street name'],
  ['suburb', 'Suburb'],
  ['town', 'Town'],
] as const;

/** Typed, shown on the map and named, an address can be saved and chosen. */
function NewAddress({ delivery, onChange, onSave }: NewAddressProps) {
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

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboBold, fontSize: 18, textAlign: 'center' },
  way: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  circle: {
    width: 52,
    height: 52,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
  texts: { flex: 1 },
  wayTitle: { ...CommonStyles.heeboMedium, fontSize: 16 },
  text: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 },
  message: { height: 120, paddingVertical: 10, textAlignVertical: 'top' },
});
