import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Truck from 'lucide-react-native/icons/truck';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Field } from '#/components/fields/Field';
import { RadioMark } from '#/components/fields/RadioMark';
import { TextInput } from '#/components/fields/TextInput';
import type { Icon } from '#/components/IconButton';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { sameId } from '#/core/platform/read';
import type { DeliveryInfo } from '../records';
import { AddressForm } from './AddressForm';
import { DeliveryAreaField } from './DeliveryAreaField';
import { addressFormOpen, canCollect, canDeliver, chooseAddress, type Delivery } from './rules';

interface Props {
  info: DeliveryInfo;
  delivery: Delivery;
  onChange: (change: Partial<Delivery>) => void;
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
        <DeliveryOption
          icon={ShoppingBag}
          title="Self Collection"
          text="You'll get a message from the merchant you bought from, letting you know when your order is ready for collection."
          isOn={option === 'COLLECT'}
          onPress={() => onChange({ option: 'COLLECT' })}
        />
      )}
      {canDeliver(info) && (
        <DeliveryOption
          icon={Truck}
          title="Delivery"
          text="The merchant will drop off your order. Just give us the address."
          isOn={option === 'DELIVERY'}
          onPress={() => {
            const isNewAddress = !info.user_addresses.length;
            if (option !== 'DELIVERY') onChange({ option: 'DELIVERY', isNewAddress });
          }}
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
            onChange={chosen => onChange({ area: chosen })}
          />
          {isNewAddress ? (
            <AddressForm delivery={delivery} onChange={onChange} onSave={onSaveAddress} />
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
              onChangeText={text => onChange({ user_message: text })}
              style={[CommonStyles.textInputStyle, styles.message]}
            />
          </Field>
        </>
      )}
    </>
  );
}

interface DeliveryOptionProps {
  icon: Icon;
  title: string;
  text: string;
  isOn: boolean;
  onPress: () => void;
}

function DeliveryOption({ icon: Icon, title, text, isOn, onPress }: DeliveryOptionProps) {
  return (
    <Touchable role="radio" aria-label={title} aria-checked={isOn} onPress={onPress} style={styles.option}>
      <View style={styles.circle}>
        <Icon size={26} color={Colors.PRIMARY_COLOR} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.optionTitle}>{title}</Text>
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
              onPress={() => onChange(chooseAddress(address))}
            >
              <Text style={styles.text}>{`${address.line_2} ${address.line_3}`}</Text>
            </ListRow>
          );
        })}
      </View>
      <Button label="ADD NEW ADDRESS" kind="outline" onPress={() => onChange(addressFormOpen)} />
    </Field>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboBold, fontSize: 18, textAlign: 'center' },
  option: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  circle: {
    width: 52,
    height: 52,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
  texts: { flex: 1 },
  optionTitle: { ...CommonStyles.heeboMedium, fontSize: 16 },
  text: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 },
  message: { height: 120, paddingVertical: 10, textAlignVertical: 'top' },
});
