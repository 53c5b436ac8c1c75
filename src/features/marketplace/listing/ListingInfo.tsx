import { LinearGradient } from 'expo-linear-gradient';
import Info from 'lucide-react-native/icons/info';
import { ScrollView, StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { FoldedText } from '#/components/FoldedText';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { formatPrice } from '#/core/formats/money';
import { openUrl } from '#/core/navigation/links';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { Facts } from '../Facts';
import { Countdown, Labelled } from '../Labelled';
import { isTimed, ticketsOf } from '../listing';
import { PosterStrip } from '../PosterStrip';
import type { MarketplaceListing } from '../records';
import { ListingMedia } from './ListingMedia';

const openTerms = () => openUrl(`${AppConfig.SITE_URL}/terms#contests`);

/** The content of a listing's page. */
export function ListingInfo({ listing }: { listing: MarketplaceListing }) {
  const { business, selectedCountry } = useApp();
  const { color_main_hex: color, color_secondary_hex: secondColor } = business;
  const symbol = selectedCountry?.currency_symbol ?? '';
  const { name, posterName, posterImageName, description, media, currentBid, isRaffle, endDate } = listing;
  const price = listing.retailPrice && `${symbol} ${listing.retailPrice}`;
  const tickets = ticketsOf(listing);
  return (
    <>
      <ListingMedia media={media} />
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <PosterStrip
          picture={posterImageName}
          poster={posterName}
          name={name}
          color={Colors.WHITE}
          background={color}
        />
        <LinearGradient colors={[secondColor, color]} start={left} end={right} style={styles.prices}>
          {price !== '' && (
            <Labelled label={isRaffle ? 'RAFFLE TICKET PRICE' : 'RETAIL PRICE'} text={price} />
          )}
          {currentBid > 0 && <Labelled label="BID PRICE" text={`${symbol}${formatPrice(currentBid)}`} />}
        </LinearGradient>
        <Facts listing={listing} color={Colors.WHITE} background={color} style={styles.facts} />
        <View style={styles.texts}>
          <FoldedText text={description} lines={4} size={15} />
          <Line icon={icons.tags} text={listing.tagsAsString || 'No tags'} />
          <Line icon={icons.directions} text={listing.locationAsString} />
          {isRaffle && (
            <>
              <Line icon={icons.raffle} text="Raffle" />
              <Touchable role="link" onPress={openTerms} style={styles.link}>
                <Info size={18} color={color} />
                <Text style={[styles.terms, { color }]}>{'Terms & Conditions'}</Text>
              </Touchable>
            </>
          )}
        </View>
        {isTimed(listing) && (
          <View style={styles.time}>
            <Countdown label="TIME LEFT" end={endDate} />
            <Labelled label="PRICE" text={price} />
            {tickets && <Labelled label="TICKETS SOLD" text={tickets.sold} />}
          </View>
        )}
        {listing.typeGroupName === 'RAFFLE' && (
          <View style={styles.texts}>
            <Text style={styles.note}>PLEASE NOTE:</Text>
            <Text style={styles.text}>
              Tickets bought will be refunded in Querl$ if the ticket sales target is not reached in the
              timeframe defined by the Seller.
            </Text>
          </View>
        )}
      </ScrollView>
    </>
  );
}

function Line({ icon: Drawing, text }: { icon: Icon; text: string }) {
  return (
    <View style={styles.line}>
      <Drawing size={18} color={Colors.BLACK} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const left = { x: 0, y: 0 };
const right = { x: 1, y: 0 };

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  content: { paddingTop: 8, paddingBottom: 24, gap: 12 },
  prices: {
    minHeight: 76,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingHorizontal: 16,
  },
  facts: { flexDirection: 'row', justifyContent: 'center', gap: 16 },
  texts: { paddingHorizontal: 16, gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flexShrink: 1, fontSize: 15 },
  link: { alignSelf: 'flex-start', minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  terms: { ...CommonStyles.heeboMedium, fontSize: 15, textDecorationLine: 'underline' },
  time: {
    alignSelf: 'flex-end',
    width: '85%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderTopLeftRadius: 10,
    borderBottomLeftRadius: 10,
    backgroundColor: '#000000a0',
  },
  note: { ...CommonStyles.heeboBold, fontSize: 15 },
});
