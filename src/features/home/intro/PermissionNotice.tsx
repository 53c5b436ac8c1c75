import { StyleSheet } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';

const permissions = [
  ['Your location,', ' which will allow us to target deals and vouchers in your area.'],
  ['Your microphone,', ' so you can send voice notes in chats.'],
  ['Your contacts,', ' for whenever you want to send a Gift Voucher to someone in your contacts.'],
];

/** Explains the permissions. Only the location is requested next, the others when they are needed. */
export function PermissionNotice({ onClose }: { onClose: () => void }) {
  return (
    <ModalCard visible onClose={onClose} label="Permissions" width={0.85}>
      <Text role="heading" style={styles.title}>
        One last thing
      </Text>
      <Text style={styles.text}>We request permission to use the following:</Text>
      {permissions.map(([what, why]) => (
        <Text key={what} style={styles.text}>
          <Text style={styles.what}>{what}</Text>
          {why}
        </Text>
      ))}
      <Text style={styles.text}>{"Just tap 'Allow' on the\npop-ups that follow."}</Text>
      <ButtonRow buttons={[{ label: 'DONE', onPress: onClose }]} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.dimboRegular, fontSize: 28 },
  text: { marginTop: 16, fontSize: 15, lineHeight: 21, textAlign: 'center' },
  what: { textDecorationLine: 'underline' },
});
