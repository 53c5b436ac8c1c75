import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { IconButton } from '#/components/IconButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { MessageField, type MessageFieldProps } from './MessageField';

export interface AskedBusiness {
  name?: string;
  /** Full address. */
  image_url?: string | null;
}

interface Props extends MessageFieldProps {
  business: AskedBusiness;
  onClose: () => void;
}

/** A first message to a business. */
export function BusinessChatDialog({ business, onClose, ...field }: Props) {
  const { account } = useApp();
  return (
    <ModalCard visible onClose={onClose} label="Chat" width={0.8}>
      <IconButton icon={X} label="Close" onPress={onClose} style={styles.close} />
      <View style={styles.business}>
        <Picture source={business.image_url} subject="business" round={48} />
        <Text numberOfLines={1} style={styles.name}>
          {business.name?.replace(/^Ask /, '')}
        </Text>
      </View>
      <Text style={styles.prompt}>{`Hello ${account?.name ?? ''}, how can we help?`}</Text>
      <MessageField {...field} placeholder="Type your message..." />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  close: { alignSelf: 'flex-end', marginTop: -12, marginRight: -12 },
  business: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 16 },
  prompt: { alignSelf: 'stretch', fontSize: 15, marginVertical: 16 },
});
