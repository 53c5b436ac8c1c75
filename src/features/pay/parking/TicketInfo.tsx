import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { ParkingTicket } from '../records';

/** The ticket that is about to be paid. */
export function TicketInfo({ ticket }: { ticket: ParkingTicket['data'] }) {
  const { selectedCountry } = useApp();
  const lines = [
    ['TICKET NUMBER', ticket.ticket_number],
    ['ENTRY TIME', ticket.entry_date_time],
    ['TICKET TOTAL', `${selectedCountry?.currency_symbol ?? ''} ${ticket.amount}`],
  ] as const;
  return (
    <View style={styles.box}>
      {lines.map(([label, value]) => (
        <View key={label} style={styles.line}>
          <Text numberOfLines={1} style={styles.label}>
            {label}
          </Text>
          <Text numberOfLines={1} style={styles.value}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { margin: 16, padding: 16, gap: 8, borderRadius: 12, backgroundColor: Colors.GREY_1 },
  line: { flexDirection: 'row', gap: 8 },
  label: { ...CommonStyles.heeboBold, flex: 1, fontSize: 14 },
  value: { flex: 1, fontSize: 14 },
});
