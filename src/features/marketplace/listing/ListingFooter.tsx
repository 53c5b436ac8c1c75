import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useCountdown } from '#/core/formats/countdown';
import { useApp } from '#/core/user/appContext';
import { isTimed, offerOf } from '../listing';
import type { MarketplaceListing } from '../records';

interface Props {
  listing: MarketplaceListing;
  onPayFee: () => void;
  onCall: () => void;
  onChat: () => void;
  onTickets: () => void;
  onProduct: () => void;
  onBid: () => void;
  onShare: () => void;
}

/** What the user can do with a listing. */
export function ListingFooter({ listing, onPayFee, onCall, onChat, onShare, ...offers }: Props) {
  const { account, business } = useApp();
  const { bottom } = useSafeAreaInsets();
  const { isOver } = useCountdown(listing.endDate);
  const offer = offerOf(listing, account?.id);
  if (offer === 'fee') return <FooterButton label="PAY FOR LISTING" onPress={onPayFee} />;
  if (offer === 'nothing') return <FooterButton label="Share" onPress={onShare} />;

  const { acceptCall, acceptChat, acceptBid, phone, chatChannelId, endDate } = listing;
  const isOpen = !isTimed(listing) || !endDate || !isOver;
  const offered = {
    tickets: { label: 'Buy', can: isOpen, onPress: offers.onTickets },
    product: { label: 'Buy', can: true, onPress: offers.onProduct },
    bid: { label: 'Bid', can: acceptBid && isOpen, onPress: offers.onBid },
  };
  const actions = [
    { label: 'Call', can: acceptCall && phone !== '', onPress: onCall },
    { label: 'Chat', can: acceptChat && chatChannelId > 0, onPress: onChat },
    offered[offer],
    { label: 'Share', can: true, onPress: onShare },
  ];
  return (
    <View style={styles.row}>
      {actions.map(({ label, can, onPress }) => (
        <Touchable
          key={label}
          disabled={!can}
          onPress={onPress}
          style={[
            styles.action,
            { paddingBottom: 12 + bottom, backgroundColor: can ? business.color_main_hex : Colors.GROUND },
          ]}
        >
          <Text style={[styles.label, !can && styles.missing]}>{label}</Text>
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 1, backgroundColor: Colors.WHITE },
  action: { flex: 1, minHeight: 52, padding: 12, alignItems: 'center', justifyContent: 'center' },
  label: { ...CommonStyles.heeboMedium, fontSize: 16, color: Colors.WHITE },
  missing: { color: Colors.GREY_2 },
});
