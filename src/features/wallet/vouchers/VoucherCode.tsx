import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useApp } from '#/core/user/appContext';
import { getQrImage } from '../slices/myVouchers';
import { Band } from './PriceBand';

interface Props {
  voucherId: number;
  /** The texts below the code: the kind of voucher and its issuer. */
  kind: string;
  issuer: string;
}

/** The QR code that the business scans. Each voucher has its own: another one's code must never show. */
export function VoucherCode({ voucherId, kind, issuer }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const qr = useLoad(() => dispatch(getQrImage(token, voucherId)), voucherId);
  return (
    <>
      <Text style={styles.present}>Present this QR to redeem your voucher.</Text>
      <View style={styles.code}>
        <Loaded record={qr}>{address => <CodePicture key={address} address={address} />}</Loaded>
      </View>
      <Band>
        <Text style={styles.kind}>{kind}</Text>
        <View style={styles.line} />
        <Text style={styles.issuer}>{issuer}</Text>
      </Band>
    </>
  );
}

/** The picture of the code. With a weak connection it may fail at the till, so it can be loaded again. */
function CodePicture({ address }: { address: string }) {
  const [turn, setTurn] = useState(0);
  return (
    <Picture
      key={turn}
      source={address}
      fit="contain"
      label="QR code"
      fallback={<TryAgain onPress={() => setTurn(turn + 1)} />}
      style={styles.qr}
    />
  );
}

const CODE = 150;

const styles = StyleSheet.create({
  present: { padding: 12, fontSize: 13, textAlign: 'center' },
  code: { minHeight: CODE + 12, alignItems: 'center' },
  qr: { width: CODE, height: CODE, backgroundColor: Colors.WHITE },
  kind: { ...CommonStyles.heeboMedium, fontSize: 12, color: Colors.WHITE },
  issuer: { flex: 1, fontSize: 12, lineHeight: 17, textAlign: 'center', color: Colors.WHITE },
  line: { width: 1, marginHorizontal: 4, alignSelf: 'stretch', backgroundColor: Colors.WHITE },
});
