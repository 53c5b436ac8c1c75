import ScanLine from 'lucide-react-native/icons/scan-line';
import { useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { CodeReader } from '#/components/media/CodeReader';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useBack } from '#/core/navigation/back';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { openCheckout } from '#/features/checkout';
import type { ParkingLocation, ParkingTicket } from '../records';
import { getParkingTicket } from '../slices/pay';
import { TicketInfo } from './TicketInfo';

interface Props {
  location: ParkingLocation;
  /** Returns to the choice of a location. */
  onLeave: () => void;
}

/** Asks for the number of a ticket, typed or scanned, shows the amount due and opens checkout. */
export function TicketEntry({ location, onLeave }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [ticketNumber, setTicketNumber] = useState('');
  /** The unpaid ticket that was found by this number. */
  const [ticket, setTicket] = useState<ParkingTicket | null>(null);
  const [showScanner, setShowScanner] = useState(false);
  const isStillHere = useStillHere();
  useBack(onLeave);
  useBack(() => setShowScanner(false), showScanner);

  const changeNumber = (number: string) => {
    setTicketNumber(number);
    setTicket(null);
  };

  const [lookUp, isLookingUp] = useSubmit(async (number: string) => {
    if (!number) return void notify.alert('Error', 'Please enter a ticket number');
    const outcome = await dispatch(getParkingTicket(token, location.locationGuid, number));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    if (isOn(outcome.data.data.paid)) notify.alert('Info', 'This ticket was already paid');
    else setTicket(outcome.data);
  });

  const read = (code: string) => {
    setShowScanner(false);
    changeNumber(code);
    lookUp(code);
  };

  const pay = ({ data: product, checkout: cart }: ParkingTicket) => {
    onLeave();
    openCheckout({ title: 'Pay Parking', productType: 'parking', product, cart });
  };

  const submit = () => (ticket ? pay(ticket) : lookUp(ticketNumber));

  if (showScanner)
    return (
      <>
        <CodeReader onCode={read} withBarcodes />
        {Platform.OS === 'web' && (
          <Text style={styles.hint}>
            Browsers can only read QR codes. To enter the ticket number, go back.
          </Text>
        )}
      </>
    );
  return (
    <Screen
      header={null}
      scrolls
      isBusy={isLookingUp}
      contentStyle={styles.form}
      footer={
        <>
          {ticket && <TicketInfo ticket={ticket.data} />}
          <FooterButton
            label={ticket ? 'CONTINUE TO CHECKOUT' : 'NEXT'}
            onPress={submit}
            style={styles.next}
          />
        </>
      }
    >
      <Form onSubmit={submit} isReadyToType>
        <Text style={styles.heading}>Scan your parking ticket</Text>
        <Button label="OPEN SCANNER" kind="primary" icon={ScanLine} onPress={() => setShowScanner(true)} />
        <Text>Or enter the ticket number</Text>
        <TextInput
          aria-label="Ticket number"
          placeholder="None"
          value={ticketNumber}
          onChangeText={changeNumber}
          editable={!isLookingUp}
          inputMode="numeric"
          autoCorrect={false}
          autoCapitalize="none"
          style={styles.input}
        />
      </Form>
    </Screen>
  );
}

const styles = StyleSheet.create({
  form: { alignItems: 'center', gap: 20, padding: 24 },
  heading: { ...CommonStyles.heeboMedium, fontSize: 18 },
  input: {
    alignSelf: 'stretch',
    height: 52,
    borderWidth: 1.5,
    borderColor: Colors.GROUND,
    borderRadius: 26,
    fontSize: 20,
    textAlign: 'center',
  },
  // Room for the round scan button of the tab bar below, which overlaps the lower end of this view.
  hint: { padding: 16, paddingBottom: 30, textAlign: 'center' },
  next: { marginBottom: 8 },
});
