import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Header } from '#/components/layout/Header';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { ChatMainInfo } from './records';

interface Props {
  /** Null until it is loaded. */
  info: ChatMainInfo | null;
  /** Opens the menu. Without it there is no menu button. */
  onMenu?: () => void;
}

/** The header of a conversation, with its picture and name. */
export function ChatHeader({ info, onMenu }: Props) {
  const isGroup = info?.group_chat === 'Y';
  return (
    <Header action={onMenu && <IconButton icon={EllipsisVertical} label="More" onPress={onMenu} />}>
      <View style={styles.place}>
        {info && (
          <>
            <Picture
              source={isGroup ? info.inbox.image_name : info.chatBusiness?.image_logo_name}
              transformation="c_fill,h_100,w_100"
              subject={isGroup ? 'group' : 'profile'}
              round={36}
              style={styles.picture}
            />
            <Text role="heading" numberOfLines={1} style={styles.title}>
              {info.inbox.channel_name}
            </Text>
          </>
        )}
      </View>
    </Header>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  picture: { borderWidth: 2, borderColor: Colors.WHITE, backgroundColor: Colors.GREY_1 },
  title: { ...CommonStyles.heeboBold, flex: 1, fontSize: 17 },
});
