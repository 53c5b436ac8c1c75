import DoorClosed from 'lucide-react-native/icons/door-closed';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { TagChips } from '#/components/TagChips';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { coverIndex } from '#/core/platform/mediaItem';
import { listOf } from '#/core/platform/read';
import { minutesLine, priceLevel } from '../business';
import { HeartButton } from '../HeartButton';
import type { ShopBusiness } from '../records';

interface Props {
  business: ShopBusiness;
  onOpen: () => void;
}

/** A business in the list. A closed one can't be opened, and shows its opening time. */
export function ShopCard({ business, onOpen }: Props) {
  const { name, closed, opens_at, image_logo_name } = business;
  const covers = listOf(business.slider_images);
  const tags = listOf(business.velmo_tags);
  const opening = opens_at ? `Opens at ${opens_at}` : 'Closed';
  return (
    <View style={styles.card}>
      <Touchable aria-label={closed ? `${name}. ${opening}` : name} disabled={closed} onPress={onOpen}>
        <View>
          <Picture
            source={covers[coverIndex(covers)]?.file_name}
            transformation="w_auto,q_auto"
            subject={closed ? undefined : 'listing'}
            style={styles.cover}
          />
          {closed && (
            <View style={styles.closed}>
              <DoorClosed size={35} color={Colors.WHITE} />
              <Text style={styles.opening}>{opening}</Text>
            </View>
          )}
          <Picture
            source={image_logo_name}
            transformation="c_fill,h_100,w_100"
            subject="business"
            round={32}
            style={styles.logo}
          />
        </View>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {tags.length > 0 && <View style={styles.tagsPlace} />}
        <Text numberOfLines={1} style={styles.line}>
          {priceLevel(business)}
          {minutesLine(business)}
        </Text>
      </Touchable>
      <HeartButton business={business} color={Colors.WHITE} style={styles.heart} />
      {/* Outside the button of the card, because the tags scroll sideways and open nothing. */}
      <View style={styles.tags}>
        <TagChips tags={tags} />
      </View>
    </View>
  );
}

const COVER = 200;
const NAME = 32;
const TAGS = 26;

const styles = StyleSheet.create({
  card: { paddingBottom: 10, backgroundColor: Colors.WHITE },
  cover: { height: COVER },
  closed: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    backgroundColor: '#00000080',
  },
  opening: { ...CommonStyles.heeboMedium, fontSize: 16, color: Colors.WHITE },
  logo: { position: 'absolute', left: 12, bottom: 10, borderWidth: 1.5, borderColor: Colors.WHITE },
  heart: {
    position: 'absolute',
    top: COVER - 52,
    right: 8,
    borderRadius: 22,
    backgroundColor: '#00000066',
  },
  name: { ...CommonStyles.heeboBold, height: NAME, paddingHorizontal: 12, fontSize: 16, lineHeight: NAME },
  tagsPlace: { height: TAGS },
  tags: { position: 'absolute', top: COVER + NAME, left: 12, right: 12 },
  line: { minHeight: 20, paddingHorizontal: 12, fontSize: 13, lineHeight: 20, color: Colors.GREY_3 },
});
