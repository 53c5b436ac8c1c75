import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { IconButton } from '#/components/IconButton';
import { Logo } from '#/components/Logo';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { AskedBusiness } from './ChatDialog';
import { ASSISTANT_CHAT_CHANNEL_ID } from './ChatStart';

interface Props {
  business: AskedBusiness;
  channel: number;
  input: ReactNode;
  onClose: () => void;
}

/** A card to write to a business. For some businesses the assistant answers. */
export function BusinessChatDialog({ business, channel, input, onClose }: Props) {
  const { account } = useApp();
  const isAssistant = channel === ASSISTANT_CHAT_CHANNEL_ID;
  return (
    <ModalCard visible onClose={onClose} label="Chat" width={0.92}>
      <View style={styles.business}>
        {isAssistant ? (
          <Logo name="velmo" width={44} height={48} />
        ) : (
          <Picture source={business.picture} transformation="w_auto" subject="business" round={48} />
        )}
        <Text role="heading" numberOfLines={2} style={styles.name}>
          {isAssistant ? 'Velmo' : business.name}
        </Text>
        <IconButton icon={X} label="Close" onPress={onClose} style={styles.close} />
      </View>
      <Text style={styles.prompt}>
        {`Hello ${account?.name ?? ''}, ${isAssistant ? 'ask me anything' : 'how can we help?'}`}
      </Text>
      {input}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  business: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 16 },
  close: { alignSelf: 'flex-start', marginTop: -12, marginRight: -12 },
  prompt: { alignSelf: 'stretch', fontSize: 15, marginVertical: 16 },
});
