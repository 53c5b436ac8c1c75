import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { LineBalls } from '../balls/LineBalls';
import type { LottoHistoryTicket, LottoTicketDetail } from '../records';
import { getLottoTicketDetails } from '../slices/lotto';

/** The lines of a ticket with their winnings, and below them the reference and the options. */
export function TicketPanel({ ticketId }: { ticketId: LottoHistoryTicket['ticket_id'] }) {
  const dispatch = useDispatch();
  const { token, selectedCountry } = useApp();
  const details = useLoad(() => dispatch(getLottoTicketDetails(token, ticketId)), ticketId);
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        <Text style={styles.heading}>NUMBERS</Text>
        <Text style={styles.heading}>WINNINGS</Text>
      </View>
      <Loaded record={details}>
        {({ ticket }) => (
          <>
            {ticket.lines.map((line, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the order of a ticket's lines never changes
              <View key={index} style={styles.row}>
                <LineBalls line={line} style={styles.balls} />
                <Text style={styles.winnings}>
                  {selectedCountry?.currency_symbol} {line.winnings}
                </Text>
              </View>
            ))}
            <View style={styles.tags}>
              {tagsOf(ticket).map(tag => (
                <Text key={tag} style={styles.tag}>
                  {tag}
                </Text>
              ))}
            </View>
          </>
        )}
      </Loaded>
    </View>
  );
}

const tagsOf = ({ reference, lines, lotto_plus_one, lotto_plus_two }: LottoTicketDetail): string[] => [
  ...(reference ? [`REF ${reference}`] : []),
  ...(lines.some(({ quickpick }) => isOn(quickpick)) ? ['QUICK PICK'] : []),
  ...(lotto_plus_one === 'Yes' ? ['PLUS 1'] : []),
  ...(lotto_plus_two === 'Yes' ? ['PLUS 2'] : []),
];

const styles = StyleSheet.create({
  panel: { gap: 10, padding: 16, backgroundColor: Colors.APP_BACKGROUND_LIGHT },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  heading: { ...CommonStyles.heeboBold, fontSize: 12, color: Colors.GREY_3 },
  balls: { flex: 1 },
  winnings: { ...CommonStyles.heeboMedium, fontSize: 14 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tag: {
    ...CommonStyles.heeboMedium,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 12,
    fontSize: 12,
    color: Colors.WHITE,
    backgroundColor: Colors.GREY_3,
  },
});
