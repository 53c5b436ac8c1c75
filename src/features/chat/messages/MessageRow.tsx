import Clock from 'lucide-react-native/icons/clock-3';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { TimeText } from '#/components/TimeText';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { convertChatTime } from '#/core/formats/serverTime';
import type { Waiting } from '../messageList';
import type { ChatMessage } from '../records';
import type { Entry } from '../storedMessages';
import { MessageContent, type Openers } from './MessageContent';

interface Props extends Openers {
  entry: Entry | Waiting;
  isOwn: boolean;
  onRetry: (entry: Waiting) => void;
  onDiscard: (entry: Waiting) => void;
}

/** A message with its author and time. The user can send a failed one again or remove it. */
export function MessageRow({ entry, isOwn, onRetry, onDiscard, ...openers }: Props) {
  const { message } = entry;
  const state = 'state' in entry ? entry.state : 'sent';
  const isUnderWay = state === 'pending' || state === 'sought';
  const { time } = message;
  const name = message.message || message.file_name;
  const content = <MessageContent entry={entry} {...openers} />;
  return (
    <View style={[styles.row, isOwn && styles.own]}>
      <Author message={message} />
      <View style={[styles.column, isOwn && styles.ownColumn]}>
        {!isOwn && message.userName !== '' && <Text style={styles.name}>{message.userName}</Text>}
        {content}
        {state !== 'sent' && !isUnderWay ? (
          <View style={styles.foot}>
            <Touchable
              aria-label={`Send again: ${name}`}
              onPress={() => onRetry(entry as Waiting)}
              style={styles.again}
            >
              <RotateCw size={14} color={Colors.ERROR} />
              <Text style={styles.failed}>
                {state === 'failed' ? 'Not sent. Tap to send it again.' : 'Maybe not sent. Tap to try again.'}
              </Text>
            </Touchable>
            <IconButton
              icon={X}
              size={18}
              color={Colors.GREY_3}
              label={`Remove ${name}`}
              onPress={() => onDiscard(entry as Waiting)}
            />
          </View>
        ) : (
          <View style={styles.foot}>
            {isUnderWay && <Clock size={12} color={Colors.GREY_3} />}
            <TimeText style={styles.time}>
              {now => (isUnderWay ? 'Sending' : time ? convertChatTime(time, now) : '')}
            </TimeText>
          </View>
        )}
      </View>
    </View>
  );
}

function Author({ message: { userImage, userImageName, userImageUrl } }: { message: ChatMessage }) {
  return (
    <Picture
      source={userImage || userImageName || userImageUrl}
      transformation="c_fill,h_100,w_100"
      version=""
      subject="profile"
      round={38}
      style={styles.author}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8, paddingHorizontal: 8, paddingVertical: 6 },
  own: { flexDirection: 'row-reverse' },
  author: { backgroundColor: Colors.GREY_1 },
  column: { flex: 1, alignItems: 'flex-start', paddingRight: 54 },
  ownColumn: { alignItems: 'flex-end', paddingRight: 0, paddingLeft: 54 },
  name: { ...CommonStyles.heeboLight, fontSize: 12, lineHeight: 18, color: Colors.GREY_3 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  time: { ...CommonStyles.heeboLight, fontSize: 11, lineHeight: 18, color: Colors.GREY_3 },
  again: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  failed: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 12, color: Colors.ERROR },
});
