import MapPin from 'lucide-react-native/icons/map-pin';
import { type ComponentType, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { FoldedText } from '#/components/FoldedText';
import { IconButton } from '#/components/IconButton';
import { useFrame } from '#/components/layout/useFrame';
import { Carousel } from '#/components/media/Carousel';
import { Picture } from '#/components/media/Picture';
import { PlacesMap, type Region } from '#/components/media/PlacesMap';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Later } from '#/components/waiting/Later';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import type { Position } from '#/core/formats/places';
import { useBack } from '#/core/navigation/back';
import type { MediaItem } from '#/core/platform/mediaItem';
import { useApp } from '#/core/user/appContext';
import { Affordability } from '../Affordability';
import { BusinessName } from '../BusinessCard';
import { BusinessFacts } from '../BusinessFacts';
import { OutsideBar } from '../map/OutsideBar';
import { placeOf } from '../map/positions';
import type { ListingAdditionalDetail } from '../records';
import type { TabProps } from './tab';

const loadIcons = () => import('./AmenityIcon');

/** The first tab of a business: its pictures or a map, the description, the amenities and the address. */
export function BusinessTab({ business, detail: { status, data, reload } }: TabProps) {
  const { color_main_hex } = useApp().business;
  const { name, description, address_street, affordability } = business;
  const amenities = data?.amenities ?? [];
  if (status === 'loading') return <Loader />;
  return (
    <ScrollView>
      <Banner name={name} position={placeOf(business)} pictures={data?.slider_images ?? []} />
      <BusinessName
        business={business}
        color={Colors.WHITE}
        style={[styles.strip, { backgroundColor: color_main_hex }]}
      />
      <View style={styles.texts}>
        <Text role="heading" style={styles.name}>
          {name}
        </Text>
        {Boolean(description) && <FoldedText text={description as string} lines={4} size={15} />}
        {status === 'failed' && <TryAgain onPress={reload} />}
        {amenities.length > 0 && (
          <Later load={loadIcons} onFailure={() => {}} placeholder={<Amenities amenities={amenities} />}>
            {({ AmenityIcon }) => <Amenities amenities={amenities} Icon={AmenityIcon} />}
          </Later>
        )}
        <BusinessFacts tags={data?.business_tags} address={address_street || 'No address found'} />
      </View>
      <View style={styles.affordability}>
        <Affordability level={affordability} />
      </View>
    </ScrollView>
  );
}

/** The height of the map's region in degrees: the streets within walking distance. */
const SPAN = 0.00522;

interface BannerProps {
  name: string;
  position: Position | null;
  pictures: MediaItem[];
}

function Banner({ name, position, pictures }: BannerProps) {
  const { width, height } = useFrame();
  /** The region of the map; null while the pictures are shown. */
  const [region, show] = useState<Region | null>(null);
  const closeMap = () => show(null);
  useBack(closeMap, region !== null);
  const tall = Math.round(height * 0.3);
  return (
    <View style={[styles.banner, { height: tall }]}>
      {region && position ? (
        <>
          <PlacesMap region={region} markers={[{ id: name, label: name, position }]} />
          <OutsideBar position={position} label="Close the map" onClose={closeMap} />
        </>
      ) : (
        <>
          <Carousel
            // Without pictures, an empty file name shows the placeholder.
            pages={pictures.length ? pictures : [{ file_name: '' }]}
            turnAfter={3000}
            renderPage={({ file_name }, index) => (
              <Picture
                source={file_name}
                transformation="w_auto,q_auto"
                fit="contain"
                label={`${name}, picture ${index + 1}`}
                subject="listing"
                style={[styles.picture, { width }]}
              />
            )}
          />
          {position && (
            <IconButton
              icon={MapPin}
              label="Show the map"
              onPress={() =>
                show({ ...position, latitudeDelta: SPAN, longitudeDelta: (SPAN * width) / height })
              }
              style={styles.toMap}
            />
          )}
        </>
      )}
    </View>
  );
}

interface AmenitiesProps extends Pick<ListingAdditionalDetail, 'amenities'> {
  /** Undefined until the icon font is loaded. Until then only the titles show. */
  Icon?: ComponentType<{ name: string }>;
}

const Amenities = ({ amenities, Icon }: AmenitiesProps) => (
  <View style={styles.amenities}>
    {amenities.map(({ icon_name, title }) => (
      <View key={`${icon_name} ${title}`} style={styles.amenity}>
        <View style={styles.box}>{Icon && <Icon name={icon_name} />}</View>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  banner: { backgroundColor: Colors.GREY_1 },
  picture: { flex: 1 },
  toMap: { position: 'absolute', right: 15, bottom: 10, borderRadius: 22, backgroundColor: Colors.WHITE },
  strip: { marginTop: 20 },
  texts: { gap: 16, padding: 20 },
  name: { ...CommonStyles.heeboBold, fontSize: 20, lineHeight: 26 },
  // Brings the first box to the edge of the texts.
  amenities: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, marginLeft: -8 },
  amenity: { width: 64, alignItems: 'center', gap: 4 },
  box: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 5,
    borderColor: Colors.BLACK,
  },
  title: { fontSize: 12 },
  affordability: { alignItems: 'flex-end', paddingBottom: 25 },
});
