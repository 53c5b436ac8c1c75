// No scene opens this modal: only the gallery shows it.
import { LinearGradient } from 'expo-linear-gradient';
import Coins from 'lucide-react-native/icons/coins';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { formatPrice, readAmount } from '#/core/formats/money';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { getQuerlsBalance } from '#/features/accounts';
import type { DirectoryContact } from '../records';
import { giveQuerls } from '../slices/contacts';
import { ContactPicture } from './ContactPicture';

interface Props {
  contact: DirectoryContact;
  onClose: () => void;
}

/** Gives some of the user's coins to a contact. */
export function GiveQuerlModal({ contact, onClose }: Props) {
  const dispatch = useDispatch();
  const { business, token } = useApp();
  const [text, setText] = useState('');
  const balance = useLoad(() => dispatch(getQuerlsBalance(token)));
  useReloadOnChange(['balance'], balance.reload);

  const [give, isGiving] = useSubmit(async () => {
    const amount = readAmount(text) ?? 0;
    if (amount <= 0) {
      notify.alert('Error', 'Please enter amount');
      return;
    }
    const request = { recipient_user_id: contact.id, amount, business_id: business.id };
    const outcome = await dispatch(giveQuerls(request, token));
    if (outcome.kind === 'ok') {
      onClose();
      notify.alert('Success', outcome.data.message);
    }
  });

  return (
    <ModalCard visible onClose={onClose} label="Give coins" width={0.85}>
      <LinearGradient colors={['#505050', '#010101']} style={styles.balance}>
        <Coins size={28} color={Colors.ACCENT} />
        <Text style={styles.light}>Available Querl$</Text>
        <Loaded record={balance}>
          {coins => <Text style={[styles.light, styles.coins]}>{formatPrice(coins)}</Text>}
        </Loaded>
      </LinearGradient>
      <Text style={styles.question}>How many Querl$ do you want to award:</Text>
      <View style={styles.contact}>
        <ContactPicture contact={contact} size={40} />
        <Text style={styles.name}>{contact.name}</Text>
      </View>
      <Form onSubmit={give} isReadyToType>
        <View style={[styles.amount, { borderColor: business.color_main_hex }]}>
          <View style={[styles.coin, { backgroundColor: business.color_main_hex }]}>
            <Coins size={20} color={Colors.WHITE} />
          </View>
          <TextInput
            aria-label="Amount"
            placeholder="0"
            value={text}
            onChangeText={setText}
            inputMode="decimal"
            returnKeyType="done"
            style={styles.input}
          />
        </View>
      </Form>
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', disabled: isGiving, onPress: onClose },
          { label: 'AWARD QUERL$', kind: 'primary', busy: isGiving, onPress: give },
        ]}
      />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  balance: {
    alignSelf: 'stretch',
    minHeight: 120,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 12,
    borderRadius: 8,
  },
  light: { color: Colors.WHITE, fontSize: 14 },
  coins: { ...CommonStyles.heeboBold, fontSize: 24 },
  question: { marginVertical: 16, fontSize: 15, textAlign: 'center' },
  contact: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 12 },
  name: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 16 },
  amount: { alignSelf: 'stretch', height: 48, flexDirection: 'row', borderWidth: 1.5, borderRadius: 24 },
  coin: { width: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  input: { flex: 1, minWidth: 0, height: '100%', paddingHorizontal: 14, fontSize: 20 },
});
