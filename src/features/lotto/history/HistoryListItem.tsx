import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { Reachable } from '#/components/layout/Reachable';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { formatDate } from '#/core/formats/serverTime';
import type { LottoHistoryTicket } from '../records';
import { TicketPanel } from './TicketPanel';
import { useOpening } from './useOpening';

/** A purchased ticket. It expands to show its lines and their winnings. */
export function HistoryListItem({ lotto: ticket }: { lotto: LottoHistoryTicket }) {
  /** Belongs to one record, so that the ticket is closed again after a reload. */
  const [unfolded, setUnfolded] = useState({ ticket, isOpen: false, wasOpen: false });
  const { isOpen, wasOpen } = unfolded.ticket === ticket ? unfolded : { isOpen: false, wasOpen: false };
  const [height, setHeight] = useState(0);
  const opening = useOpening(isOpen);
  const { lotto_name, lotto_image, ticket_purchase_date } = ticket;
  const rotate = opening.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  return (
    <View style={styles.ticket}>
      <Touchable
        aria-expanded={isOpen}
        onPress={() => setUnfolded({ ticket, isOpen: !isOpen, wasOpen: true })}
        style={styles.title}
      >
        <Picture source={lotto_image} round={44} subject="listing" />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {lotto_name}
          </Text>
          <Text style={styles.bought}>Bought: {formatDate(ticket_purchase_date, 'ddd, DD MMMM YYYY')}</Text>
        </View>
        <Animated.View style={{ transform: [{ rotate }] }}>
          <ChevronDown size={22} color={Colors.BLACK} />
        </Animated.View>
      </Touchable>
      <Animated.View style={[styles.fold, { height: Animated.multiply(opening, height) }]}>
        <Reachable
          when={isOpen}
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          style={styles.content}
        >
          {wasOpen && <TicketPanel ticketId={ticket.ticket_id} />}
        </Reachable>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  ticket: { borderBottomWidth: 1, borderBottomColor: Colors.GREY_1 },
  title: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  texts: { flex: 1 },
  name: { ...CommonStyles.heeboMedium, fontSize: 15 },
  bought: { fontSize: 13, color: Colors.GREY_3 },
  fold: { overflow: 'hidden' },
  content: { position: 'absolute', left: 0, right: 0 },
});
