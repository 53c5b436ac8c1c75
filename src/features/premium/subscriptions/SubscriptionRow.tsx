import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Repeat from 'lucide-react-native/icons/repeat';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { usePrice } from '#/core/user/usePrice';
import type { SubscriptionItem } from '../records';

interface Props {
  subscription: SubscriptionItem;
  /** Whether it is in the list of the user's own subscriptions. */
  isMine: boolean;
  onOpen: (subscription: SubscriptionItem) => void;
}

export function SubscriptionRow({ subscription, isMine, onOpen }: Props) {
  const { name, image_name, business, description, currency, amount, unit, recurring, date_advice, error } =
    subscription;
  const cost = usePrice()(amount, currency);
  return (
    <Touchable aria-label={name} onPress={() => onOpen(subscription)} style={styles.row}>
      <View>
        <Picture
          source={image_name}
          transformation="c_fill,h_300,w_300"
          subject="business"
          style={styles.picture}
        />
        {Boolean(error) && (
          <View style={styles.mark}>
            <CircleAlert size={18} color={Colors.ERROR} />
          </View>
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {Boolean(business) && <Text numberOfLines={1} style={styles.detail}>{`From ${business}`}</Text>}
        <Text numberOfLines={1} style={styles.detail}>
          {description}
        </Text>
        {cost !== '' && <Text numberOfLines={1}>{`${cost} ${unit}`}</Text>}
        {recurring === 1 && Boolean(date_advice) && (
          <Text numberOfLines={1} style={styles.detail}>
            {date_advice}
          </Text>
        )}
        {Boolean(error) && <Text style={[styles.detail, styles.error]}>{error}</Text>}
      </View>
      {isMine && recurring === 1 && <Repeat size={20} color={Colors.PRIMARY_COLOR} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 12,
    padding: 16,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  picture: { width: 56, height: 56, borderRadius: 10 },
  mark: { position: 'absolute', top: -6, right: -6, borderRadius: 9, backgroundColor: Colors.WHITE },
  texts: { flex: 1, gap: 2 },
  name: { ...CommonStyles.heeboMedium, fontSize: 15 },
  detail: { fontSize: 13, lineHeight: 18, color: Colors.GREY_3 },
  error: { color: Colors.ERROR },
});
