import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Logo } from '#/components/Logo';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { links, openUrl } from '#/core/navigation/links';
import { router } from '#/core/navigation/router';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { copyText } from '#/device/clipboard';
import { share } from '#/device/share';
import type { Receipt } from './records';

interface Props {
  receipt: Receipt;
  onClose: () => void;
}

/** Whether the receipt contains a purchased token to copy, share or redeem. */
export const holdsToken = ({ copy, share, redeem }: Receipt): boolean =>
  Boolean(copy || share || redeem?.number);

/**
 * Thanks the user for a purchase or, if a token was bought, shows it. "Back" closes only this dialog: the
 * checkout below can open it again.
 */
export const ReceiptModal = (props: Props) =>
  holdsToken(props.receipt) ? <AirtimeSuccessModal {...props} /> : <BuySuccessModal {...props} />;

function BuySuccessModal({ onClose }: Props) {
  return (
    <InfoModal
      showModal
      handleModal={onClose}
      onDone={() => router.reset('main')}
      textHeader="Action completed successfully"
      textInfo="THANKS FOR BUYING WITH ORVAN APP"
    />
  );
}

function AirtimeSuccessModal({ receipt, onClose }: Props) {
  const { message, copy, share: text, redeem } = receipt;

  const copyToken = async () => {
    const isCopied = await copyText(copy ?? '');
    notify.toast(isCopied ? 'Copied' : ERROR_MESSAGE);
  };
  const finish = () => {
    onClose();
    router.open('main');
  };
  return (
    <ModalCard
      visible
      isAlert
      onClose={onClose}
      label="PURCHASE SUCCESSFUL"
      badge={<Logo name="velmo" width={44} height={48} />}
      width={0.8}
    >
      <Text role="heading" style={styles.title}>
        PURCHASE SUCCESSFUL
      </Text>
      <Text style={styles.message}>{message}</Text>
      {copy && <Button label="COPY TOKEN" kind="outline" onPress={copyToken} style={styles.button} />}
      {text && (
        <Button
          label="SHARE TOKEN"
          kind="outline"
          onPress={() => share({ message: text })}
          style={styles.button}
        />
      )}
      {redeem?.number && (
        <Button
          label="REDEEM TOKEN"
          kind="outline"
          onPress={() => openUrl(links.sms(String(redeem.number), redeem.message))}
          style={styles.button}
        />
      )}
      <Button label="DONE" kind="primary" onPress={finish} style={styles.button} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboBold, fontSize: 15 },
  message: { fontSize: 13, lineHeight: 19, marginVertical: 8, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 10 },
});
