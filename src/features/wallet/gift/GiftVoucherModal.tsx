import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { IconButton } from '#/components/IconButton';
import { FooterButton } from '#/components/layout/FooterButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useForm } from '#/core/forms/useForm';
import { notify } from '#/core/notices/notify';
import type { PhoneContact } from '#/device/contacts';
import { ContactsModal } from './ContactsModal';
import { PhoneNumbersModal } from './PhoneNumbersModal';
import { canReceive, type Gift, isComplete, LONGEST_MESSAGE } from './rules';

interface Props {
  /** The key of the form's draft, which is still there when the user comes back from checkout. */
  draft: string;
  contacts: PhoneContact[];
  /** The contact that was chosen last. It is kept for the next voucher. */
  contact: PhoneContact | null;
  onContact: (contact: PhoneContact | null) => void;
  onNext: (gift: Gift) => void;
  onClose: () => void;
}

const nobody: Gift = { cellphone: '', message: '' };

/** Asks for the receiver of a voucher and for a message. */
export function GiftVoucherModal({ draft, contacts, contact, onContact, onNext, onClose }: Props) {
  const { values: gift, set } = useForm(nobody, { draft });
  const [shown, setShown] = useState<'contacts' | 'numbers' | null>(null);

  /** False if the number isn't the contact's: it was typed, or the contact was chosen for another voucher. */
  const isTheirs = !gift.cellphone || contact?.phoneNumbers.some(({ number }) => number === gift.cellphone);
  const receiver = isTheirs ? contact : null;

  const setNumber = set('cellphone');
  const pick = (picked: PhoneContact | null) => {
    onContact(picked);
    setNumber('');
    setShown(picked && 'numbers');
  };
  const next = () => {
    if (!isComplete(gift)) return;
    if (canReceive(gift)) onNext(gift);
    else notify.alert('Invalid Phone Number', 'Please check the mobile number that the voucher is for.');
  };

  return (
    <ModalScreen visible onClose={onClose} title="Gift Voucher">
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <Form onSubmit={next} isReadyToType>
          <Text style={styles.label}>Sending voucher to:</Text>
          <View style={styles.receiver}>
            <Touchable
              aria-label="Select a contact"
              onPress={() => setShown('contacts')}
              style={styles.avatar}
            >
              <Picture source={receiver?.thumbnail} subject="profile" round={40} />
            </Touchable>
            <TextInput
              aria-label="Phone number"
              placeholder="Select Contacts or Add Phone Number"
              inputMode="tel"
              value={gift.cellphone}
              onChangeText={setNumber}
              style={styles.number}
            />
            {receiver && <IconButton icon={X} label="Clear contact" size={20} onPress={() => pick(null)} />}
          </View>
          <View style={styles.labels}>
            <Text style={styles.label}>Add a personalized message:</Text>
            <Text>{`${gift.message.length}/${LONGEST_MESSAGE}`}</Text>
          </View>
          <TextInput
            aria-label="Message"
            placeholder="Description"
            multiline
            numberOfLines={5}
            maxLength={LONGEST_MESSAGE}
            autoCorrect={false}
            value={gift.message}
            onChangeText={set('message')}
            style={styles.message}
          />
        </Form>
      </ScrollView>
      <FooterButton label="NEXT" disabled={!isComplete(gift)} onPress={next} />
      {shown === 'contacts' && (
        <ContactsModal contacts={contacts} onPick={pick} onClose={() => setShown(null)} />
      )}
      {shown === 'numbers' && contact && (
        <PhoneNumbersModal
          phoneNumbers={contact.phoneNumbers}
          onPick={number => {
            setNumber(number);
            setShown(null);
          }}
        />
      )}
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  // Small margins, because the placeholder of the first field needs the whole width on narrow phones.
  form: { paddingVertical: 20, paddingHorizontal: 12, gap: 12 },
  label: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 15 },
  labels: { flexDirection: 'row', gap: 12, marginTop: 12 },
  receiver: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 6,
    borderWidth: 1.5,
    borderRadius: 28,
    borderColor: Colors.GREY_2,
  },
  avatar: { minWidth: 48, minHeight: 44, justifyContent: 'center' },
  number: { flex: 1, minWidth: 0, height: 52, fontSize: 16 },
  message: {
    ...CommonStyles.textInputStyle,
    height: 140,
    paddingVertical: 12,
    textAlignVertical: 'top',
  },
});
