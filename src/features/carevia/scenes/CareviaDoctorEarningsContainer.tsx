import dayjs from 'dayjs';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Stethoscope from 'lucide-react-native/icons/stethoscope';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { TimeText } from '#/components/TimeText';
import { Colors, CommonStyles } from '#/components/theme';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { serverTime, timeSince } from '#/core/formats/serverTime';
import type { Path } from '#/core/platform/path';
import { useLatest } from '#/core/useLatest';
import { useApp } from '#/core/user/appContext';
import { useNow } from '#/device/useNow';
import { nameOf } from '../cards/PersonCard';
import { Section } from '../home/Section';
import type { ConsultantEarnings, ConsultantPayment } from '../records';
import { getPayments, paymentsPath } from '../requests/appointments';
import { useMember } from '../useMember';

type Figures = Pick<ConsultantEarnings, 'sum' | 'total'>;
const unknown: Figures = { sum: '', total: 0 };

/** What a consultant earned, month by month. */
export default function CareviaDoctorEarningsContainer() {
  const dispatch = useDispatch();
  const { id } = useMember();
  const [minusMonth, setMinusMonth] = useState(0);
  const [figures, setFigures] = useState(unknown);
  const date = dayjs(useNow()).subtract(minusMonth, 'month');
  const month = date.format('YYYY-MM');
  const shown = useLatest(month);

  const pager = usePager<ConsultantPayment, Path | null>(
    null,
    async next => {
      const outcome = await dispatch(getPayments(next ?? paymentsPath(id), month));
      // Ignore the figures of months that the user has already skipped.
      if (outcome.kind === 'ok' && !next && shown.current === month) setFigures(outcome.data);
      return outcome;
    },
    month,
  );
  // Don't show the figures of another month while the current one is loading.
  const known = pager.status === 'loading' ? unknown : figures;

  return (
    <Screen title="Professional's Earnings">
      <Section title="Earnings">
        <MonthCard
          name={minusMonth ? date.format('MMMM YYYY') : 'This month'}
          figures={pager.status === 'failed' ? null : known}
          onEarlier={() => setMinusMonth(minusMonth + 1)}
          onLater={minusMonth ? () => setMinusMonth(minusMonth - 1) : undefined}
        />
      </Section>
      <Section title="Payments" />
      <PagedList
        pager={pager}
        empty="No payments's found"
        renderRow={payment => <PaymentCard item={payment} />}
      />
    </Screen>
  );
}

interface MonthProps {
  name: string;
  /** Null if loading has failed. */
  figures: Figures | null;
  onEarlier: () => void;
  /** Undefined for the current month. */
  onLater?: () => void;
}

function MonthCard({ name, figures, onEarlier, onLater }: MonthProps) {
  const { color_main_hex } = useApp().business;
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <IconButton icon={ChevronLeft} label="Earlier month" onPress={onEarlier} />
        <View aria-live="polite" style={styles.month}>
          <Text>{name}</Text>
          <Text style={styles.sum}>{figures ? `ZAR ${figures.sum}` : 'Not known'}</Text>
        </View>
        <IconButton icon={ChevronRight} label="Later month" disabled={!onLater} onPress={() => onLater?.()} />
      </View>
      {figures && (
        <View style={styles.count}>
          <Stethoscope size={20} color={color_main_hex} />
          <Text>{`${figures.total} Consultations`}</Text>
        </View>
      )}
    </View>
  );
}

function PaymentCard({ item }: { item: ConsultantPayment }) {
  const { appointment, created_at, currency, total_amount } = item;
  const { user } = appointment.patient;
  const paid = serverTime(created_at);
  return (
    <ListRow
      title={`Appt #${appointment.appointment_number}`}
      start={<Picture source={user.photo} subject="profile" round={48} />}
      end={
        <View style={styles.amount}>
          <Text style={styles.small}>{currency}</Text>
          <Text style={styles.paid}>{total_amount}</Text>
        </View>
      }
    >
      <Text>{nameOf(user)}</Text>
      {paid.isValid() && <TimeText style={styles.small}>{now => timeSince(paid, now)}</TimeText>}
    </ListRow>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    marginHorizontal: 16,
    padding: 8,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  month: { flex: 1, alignItems: 'center' },
  sum: { ...CommonStyles.heeboBold, fontSize: 22, lineHeight: 30 },
  count: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingVertical: 8 },
  amount: { alignItems: 'flex-end' },
  small: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 },
  paid: CommonStyles.heeboMedium,
});
