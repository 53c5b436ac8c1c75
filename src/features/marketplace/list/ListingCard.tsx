import Info from 'lucide-react-native/icons/info';
import { createContext, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { type Icon, IconButton } from '#/components/IconButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import { Facts } from '../Facts';
import { Countdown, Labelled } from '../Labelled';
import { badgeOf, coverOf, isTimed, ticketsOf } from '../listing';
import { PosterStrip } from '../PosterStrip';
import type { ListingItem, MarketplaceListing } from '../records';

interface Props {
  item: ListingItem;
  onOpen: (item: ListingItem) => void;
  onHeart: (item: ListingItem) => void;
}

/** A listing in the list: its cover picture with the most important facts. */
export function ListingCard({ item, onOpen, onHeart }: Props) {
  const { data: listing } = item;
  const { name, posterName, posterImageUrl, tagsAsString, locationAsString } = listing;
  const badge = badgeOf(listing);
  const tickets = ticketsOf(listing);
  const BadgePicture = listing.isRaffle ? icons.raffle : listing.isAuction ? icons.auction : undefined;
  return (
    <View style={styles.card}>
      <Touchable aria-label={`Open ${name}`} onPress={() => onOpen(item)} style={styles.touch}>
        <Picture
          source={coverOf(listing)}
          transformation="w_auto,q_auto"
          subject="listing"
          style={StyleSheet.absoluteFill}
        />
        <PosterStrip
          picture={posterImageUrl}
          poster={posterName}
          name={name}
          color={Colors.BLACK}
          background={Colors.WHITE}
        />
        <Facts listing={listing} color={Colors.BLACK} background={Colors.WHITE} style={styles.facts} />
        <View style={styles.foot}>
          <Prices listing={listing} />
          <View style={[styles.end, tickets && styles.wide]}>
            {badge && (
              <View style={styles.badge}>
                <Text style={styles.badgeText}>{badge}</Text>
                {BadgePicture && <BadgePicture size={16} color={Colors.WHITE} />}
              </View>
            )}
            <View style={styles.info}>
              <TextWithIcon icon={icons.tags} text={tagsAsString || 'No tags'} />
              {tickets ? (
                <TextWithIcon icon={Info} text={tickets.left} wraps />
              ) : (
                <TextWithIcon icon={icons.directions} text={locationAsString || 'No locations'} />
              )}
            </View>
          </View>
        </View>
      </Touchable>
      <Heart item={item} onPress={onHeart} />
    </View>
  );
}

function Prices({ listing }: { listing: MarketplaceListing }) {
  const { selectedCountry } = useApp();
  const symbol = selectedCountry?.currency_symbol;
  const price = usePrice();
  const { endDate, retailPrice, currentBid } = listing;
  return (
    <View style={styles.prices}>
      {isTimed(listing) ? (
        <Countdown label="TIME" end={endDate} />
      ) : (
        <>
          {retailPrice !== '' && <Labelled label="RETAIL" text={`${symbol ?? ''} ${retailPrice}`} />}
          {currentBid > 0 && <Labelled label="OFFER" text={price(currentBid)} />}
        </>
      )}
    </View>
  );
}

/** A text that is cut off after one line, unless it `wraps`: a number without its end would be a wrong number. */
function TextWithIcon({ icon: Drawing, text, wraps }: { icon: Icon; text: string; wraps?: boolean }) {
  return (
    <View style={styles.line}>
      <Text numberOfLines={wraps ? undefined : 1} style={styles.lineText}>
        {text}
      </Text>
      <Drawing size={14} color={Colors.BLACK} />
    </View>
  );
}

/** True while a favourite is being changed: all hearts are disabled then. */
export const TurningContext = createContext(false);

function Heart({ item, onPress }: { item: ListingItem; onPress: (item: ListingItem) => void }) {
  const { name, isfavourite } = item.data;
  return (
    <IconButton
      icon={isfavourite ? icons.favorite : icons.unfavorite}
      label={`${isfavourite ? 'Remove' : 'Add'} ${name} ${isfavourite ? 'from' : 'to'} my favourites`}
      size={28}
      color={isfavourite ? Colors.ERROR : Colors.BLACK}
      disabled={use(TurningContext)}
      onPress={() => onPress(item)}
      style={styles.heart}
    />
  );
}

const HEIGHT = 260;
const HEART = 44;

const styles = StyleSheet.create({
  card: { height: HEIGHT, marginBottom: 8 },
  touch: { flex: 1, justifyContent: 'space-between' },
  facts: { position: 'absolute', top: 8, right: 8 },
  foot: { flexDirection: 'row', alignItems: 'flex-end', gap: 4, paddingLeft: HEART + 8, paddingBottom: 8 },
  prices: {
    flex: 1,
    minHeight: HEART,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 10,
    backgroundColor: '#000000a0',
  },
  end: { width: '40%', minWidth: 136, alignItems: 'flex-end', gap: 4 },
  // For raffles: the numbers of tickets can be long, and a countdown needs less room than a price.
  wide: { width: '53%' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderTopLeftRadius: 14,
    borderBottomLeftRadius: 14,
    backgroundColor: Colors.PRIMARY_COLOR,
  },
  badgeText: { ...CommonStyles.heeboBold, fontSize: 12, color: Colors.WHITE },
  info: {
    width: '100%',
    minHeight: HEART,
    justifyContent: 'center',
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderTopLeftRadius: 10,
    borderBottomLeftRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  lineText: { flexShrink: 1, fontSize: 12, lineHeight: 18, textAlign: 'right' },
  heart: {
    position: 'absolute',
    left: 4,
    bottom: 8,
    width: HEART,
    height: HEART,
    borderRadius: HEART / 2,
    backgroundColor: Colors.WHITE,
  },
});
