import { StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { useFrame } from '#/components/layout/useFrame';
import { Picture } from '#/components/media/Picture';
import { TagChips } from '#/components/TagChips';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { coverIndex } from '#/core/platform/mediaItem';
import { listOf } from '#/core/platform/read';
import { dayText, hoursLine, minutesLine, priceLevel } from './business';
import type { ShopBusiness } from './records';

/** Everything that is known about a business, including its trading hours. */
export function BusinessInfoModal({ business, onClose }: { business: ShopBusiness; onClose: () => void }) {
  const { height } = useFrame();
  const { name, description, image_logo_name, primary_contact_number, location } = business;
  const covers = listOf(business.slider_images);
  const cost = priceLevel(business);
  return (
    <ModalScreen visible onClose={onClose} title="Listing Info" scrolls contentStyle={styles.content}>
      <View style={[styles.band, { height: height * 0.3 }]}>
        <Picture
          source={covers[coverIndex(covers)]?.file_name}
          transformation="w_auto,q_auto"
          subject="listing"
          style={styles.cover}
        />
      </View>
      <Picture
        source={image_logo_name}
        transformation="c_fill,h_100,w_100"
        subject="business"
        round={LOGO}
        style={styles.logo}
      />
      <Text role="heading" style={styles.name}>
        {name}
      </Text>
      <View style={styles.tags}>
        <TagChips tags={listOf(business.velmo_tags)} />
      </View>
      {cost !== '' && Boolean(Number(business.average_collection_time_in_minutes)) && (
        <Text style={styles.line}>
          {cost}
          {minutesLine(business)}
        </Text>
      )}
      {Boolean(description) && <Text style={styles.description}>{description}</Text>}
      <Text role="heading" style={styles.heading}>
        TRADING HOURS
      </Text>
      {listOf(business.business_operating_hours).map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a day may occur twice, and the order never changes
        <View key={index} style={styles.day}>
          <Text style={styles.hours}>{dayText(entry.day_of_the_week)}</Text>
          <Text style={styles.hours}>{hoursLine(entry)}</Text>
        </View>
      ))}
      <View style={styles.contact}>
        <Text selectable style={styles.line}>
          {primary_contact_number?.value}
        </Text>
        <Text style={styles.line}>{location?.name}</Text>
      </View>
    </ModalScreen>
  );
}

const LOGO = 80;

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingBottom: 24 },
  band: { alignSelf: 'stretch', backgroundColor: Colors.BLACK },
  cover: { flex: 1 },
  logo: { marginTop: -LOGO / 2, borderWidth: 3, borderColor: Colors.WHITE },
  name: {
    ...CommonStyles.heeboBold,
    marginVertical: 8,
    paddingHorizontal: 16,
    fontSize: 22,
    textAlign: 'center',
  },
  tags: { maxWidth: '95%' },
  line: { marginTop: 8, fontSize: 14 },
  description: { marginTop: 12, paddingHorizontal: 20, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  heading: { ...CommonStyles.heeboBold, marginTop: 20, marginBottom: 8, fontSize: 15 },
  day: { width: '60%', flexDirection: 'row', justifyContent: 'space-between' },
  hours: { fontSize: 14, lineHeight: 24 },
  contact: { alignSelf: 'stretch', marginTop: 16, paddingHorizontal: 20 },
});
