import MapPin from 'lucide-react-native/icons/map-pin';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Phone from 'lucide-react-native/icons/phone';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { IconButton } from '#/components/IconButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { readPosition } from '#/core/formats/places';
import { router } from '#/core/navigation/router';
import { coverIndex } from '#/core/platform/mediaItem';
import { Affordability } from './Affordability';
import { BusinessFacts } from './BusinessFacts';
import { call, numberOfBusiness } from './business';
import type { DirectoryBusiness } from './records';
import { useHeart } from './useHeart';

interface Props {
  business: DirectoryBusiness;
  /** Shows the business on the map. */
  onMap: () => void;
  onChat: () => void;
  /** The text to show if the business has no address. */
  noAddress?: string;
  /** Shows a badge if the business is featured. */
  hasBadge?: boolean;
}

export const openBusiness = (listingDetail: DirectoryBusiness) =>
  router.open('listingDetails', { listingDetail });

/** One business in a list. */
export function BusinessCard({ business, onMap, onChat, noAddress = '', hasBadge = true }: Props) {
  const { name, slider_images, velmo_tags, address_street, affordability, latitude, longitude } = business;
  const { isFavorite, toggle, isBusy } = useHeart(business);
  const isFeatured = hasBadge && business.featured.length > 0;
  const number = numberOfBusiness(business);
  const round = { size: 20, style: styles.button };
  return (
    <View role="listitem" aria-label={name} style={styles.card}>
      <Touchable aria-label={name} onPress={() => openBusiness(business)} style={StyleSheet.absoluteFill}>
        <Picture
          source={slider_images[coverIndex(slider_images)]?.file_name}
          transformation="w_auto,q_auto"
          subject="listing"
          style={StyleSheet.absoluteFill}
        />
        {isFeatured && (
          <View style={styles.featured}>
            <icons.featured size={18} color={Colors.BLACK} />
            <Text style={styles.featuredText}>Featured</Text>
          </View>
        )}
        <BusinessName business={business} style={[styles.name, isFeatured && styles.belowBadge]} />
        <View style={styles.affordability}>
          <Affordability level={affordability} />
        </View>
        <View style={styles.facts}>
          <BusinessFacts tags={velmo_tags} address={address_street || noAddress} lines={1} />
        </View>
      </Touchable>
      {/* Not children of the touchable card, because then they couldn't be reached by keyboard. */}
      <View style={styles.buttons}>
        {number !== '' && (
          <IconButton {...round} icon={Phone} label={`Call ${name}`} onPress={() => call(number)} />
        )}
        {readPosition(latitude, longitude) && (
          <IconButton {...round} icon={MapPin} label={`${name} on the map`} onPress={onMap} />
        )}
        <IconButton {...round} icon={MessageSquareText} label={`Message to ${name}`} onPress={onChat} />
      </View>
      <IconButton
        icon={isFavorite ? icons.favorite : icons.unfavorite}
        label={isFavorite ? `Remove ${name} from my itinerary` : `Add ${name} to my itinerary`}
        color={isFavorite ? '#E0245E' : Colors.BLACK}
        disabled={isBusy}
        onPress={toggle}
        style={[styles.button, styles.heart]}
      />
    </View>
  );
}

interface NameProps {
  business: Pick<DirectoryBusiness, 'name' | 'image_logo_name'>;
  /** The colour of the name. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** A strip with the logo and the name. */
export const BusinessName = ({ business: { name, image_logo_name }, color, style }: NameProps) => (
  <View style={[styles.strip, style]}>
    <Picture
      source={image_logo_name}
      transformation="c_fill,h_100,w_100"
      subject="business"
      round={32}
      style={styles.logo}
    />
    <Text numberOfLines={1} style={[styles.title, color !== undefined && { color }]}>
      {name}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  card: { height: 260, marginVertical: 10, overflow: 'hidden', backgroundColor: Colors.GREY_1 },
  strip: {
    height: 40,
    maxWidth: '78%',
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 10,
    paddingRight: 20,
    borderTopRightRadius: 20,
    borderBottomRightRadius: 20,
    backgroundColor: Colors.WHITE,
  },
  logo: { backgroundColor: Colors.GREY_1 },
  title: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15 },
  name: { position: 'absolute', top: 10, left: 0 },
  belowBadge: { top: 42 },
  featured: {
    position: 'absolute',
    top: 0,
    left: 10,
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    backgroundColor: '#ffffffb3',
  },
  featuredText: { ...CommonStyles.heeboBold, fontSize: 14 },
  affordability: { position: 'absolute', right: 0, bottom: 66 },
  facts: {
    position: 'absolute',
    right: 0,
    bottom: 10,
    width: '50%',
    height: 48,
    justifyContent: 'center',
    gap: 3,
    paddingLeft: 16,
    paddingRight: 8,
    borderTopLeftRadius: 24,
    borderBottomLeftRadius: 24,
    backgroundColor: Colors.WHITE,
  },
  buttons: { position: 'absolute', top: 8, right: 8, gap: 6 },
  button: { borderRadius: 22, backgroundColor: Colors.WHITE },
  heart: { position: 'absolute', left: 16, bottom: 12 },
});
