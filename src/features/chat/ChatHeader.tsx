import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Header } from '#/components/layout/Header';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { ChatMainInfo } from './records';

interface Props {
  /** Absent while it loads. */
  info: ChatMainInfo | null;
  /** Absent where there is nothing to do. */
  onMenu?: () => void;
}

/** Whom the conversation is with. */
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
