import { useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { CodeReader } from '#/components/media/CodeReader';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { openPayment } from '../merchants/openPayment';
import { titles } from '../merchants/paymentRequest';
import { useMerchantFlow } from '../merchants/useMerchantFlow';
import type { QrScanResult } from '../records';
import { getQrCode } from '../slices/scanner';
import { TypedCode } from './TypedCode';

/** Scans one code at a time, and does what the platform's response says. */
export function Scanner() {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const [isReading, setReading] = useState(true);
  const isStillHere = useStillHere();
  const { choose, modals } = useMerchantFlow('scanned');

  function handleResult(result: QrScanResult) {
    switch (result.type) {
      case 'LINK':
        return router.open('web', { url: result.data });
      case 'MESSAGE':
        return notify.alert('Success', result.data);
      case 'PAYMENT':
        return openPayment(titles.scanned, result.data, { merchantBusinessId: result.data.data.id });
      case 'BUSINESS':
        return choose(result.data);
      default:
        return notify.alert('Error', 'Invalid QR code type');
    }
  }

  const [lookUpCode, isLookingUp] = useSubmit(async (code: string) => {
    const outcome = await dispatch(getQrCode({ qr_code: code, business_id: business.id }, token));
    // Needed even if another scene covers this one, because `CodeReader` reads only one code.
    setReading(false);
    if (outcome.kind !== 'ok') return;
    if (isStillHere()) handleResult(outcome.data);
    // If the user has left the scanner, don't navigate, but still show the message.
    else if (outcome.data.type === 'MESSAGE') notify.toast(outcome.data.data);
  });

  return (
    <View style={styles.ground}>
      {isReading ? (
        <>
          {Platform.OS === 'web' && <TypedCode onCode={lookUpCode} />}
          <CodeReader onCode={lookUpCode} />
        </>
      ) : (
        <View style={styles.question}>
          <Text style={styles.text}>Would you like to scan again?</Text>
          <Button label="Yes" kind="outline" onPress={() => setReading(true)} />
        </View>
      )}
      <SpinnerOverlay loadingStatus={isLookingUp} />
      {modals}
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: Colors.BLACK },
  question: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  text: { fontSize: 18, color: Colors.WHITE },
});
