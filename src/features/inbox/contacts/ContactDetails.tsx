import { LinearGradient } from 'expo-linear-gradient';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Phone from 'lucide-react-native/icons/phone';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { FoldedText } from '#/components/FoldedText';
import { IconButton } from '#/components/IconButton';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { links, openUrlOrAlert } from '#/core/navigation/links';
import { useApp } from '#/core/user/appContext';
import type { DirectoryContact } from '../records';
import { useChatStart } from '../start/useChatStart';
import { ContactPicture } from './ContactPicture';

interface Props {
  contact: DirectoryContact;
  onClose: () => void;
}

/** A contact's name and description, with buttons to call and to chat. */
export function ContactDetails({ contact, onClose }: Props) {
  const { name, description, telephone, primary_chat_channel_id: channel } = contact;
  const { business } = useApp();
  const [startChat, isStarting] = useChatStart({ defaultText: 'Hi', onStarted: onClose });

  return (
    <ModalCard visible onClose={onClose} label={name} width={0.85}>
      <LinearGradient
        colors={[business.color_secondary_hex, business.color_main_hex]}
        start={[0, 0]}
        end={[1, 0]}
        style={styles.band}
      />
      <IconButton icon={X} label="Close" color={Colors.WHITE} onPress={onClose} style={styles.close} />
      <ContactPicture contact={contact} size={90} />
      <Text role="heading" style={styles.name}>
        {name}
      </Text>
      {Boolean(description) && <FoldedText text={description as string} lines={4} />}
      <View style={styles.line} />
      {Boolean(telephone) && (
        <View style={styles.call}>
          <ListRow
            title="Call"
            detail={telephone}
            start={<Phone size={22} color={business.color_main_hex} />}
            onPress={() => openUrlOrAlert(links.call(telephone as string))}
          />
        </View>
      )}
      {Boolean(channel) && (
        <Button
          label="Chat"
          kind="primary"
          icon={MessageCircle}
          busy={isStarting}
          onPress={() => startChat({ channel: channel as number })}
          style={styles.chat}
        />
      )}
    </ModalCard>
  );
}

const BAND = 76;

const styles = StyleSheet.create({
  // Absolute, to ignore the card's padding.
  band: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: BAND,
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
  },
  close: { position: 'absolute', top: 0, right: 0 },
  name: { ...CommonStyles.heeboBold, marginVertical: 8, fontSize: 18, textAlign: 'center' },
  line: { alignSelf: 'stretch', height: 1, marginTop: 12, backgroundColor: Colors.GREY_1 },
  call: { alignSelf: 'stretch' },
  chat: { marginTop: 16, minWidth: 140 },
});
