import dayjs from 'dayjs';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { PagedList } from '#/components/lists/PagedList';
import { TimeText } from '#/components/TimeText';
import { Colors } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import type { Path } from '#/core/platform/path';
import { useApp } from '#/core/user/appContext';
import { AppointmentCard } from '../cards/cards';
import type { Appointment } from '../records';
import { appointmentsPath, getAppointments } from '../requests/appointments';
import { useMember } from '../useMember';

const tabs = [
  { name: 'Upcoming', isPast: false },
  { name: 'Past', isPast: true },
] as const;

/** The upcoming and past appointments of the signed-in patient or consultant. */
export default function CareviaAppointmentsContainer() {
  const dispatch = useDispatch();
  const member = useMember();
  const { color_main_hex } = useApp().business;
  const [tab, setTab] = useState<(typeof tabs)[number]>(tabs[0]);
  const first = appointmentsPath(member, tab.isPast);
  const pager = usePager<Appointment, Path | null>(
    // Not `first`: the pager would keep it when the tab changes.
    null,
    page => dispatch(getAppointments(page ?? first)),
    first.text,
  );
  useReloadOnChange(['appointments'], pager.refresh);
  return (
    <Screen title="Appointments">
      <TimeText style={[styles.now, { backgroundColor: color_main_hex }]}>
        {now => dayjs(now).format('dddd, MMMM D, YYYY hh:mm A')}
      </TimeText>
      <TabBar tabs={tabs} selected={tab} onSelect={setTab} />
      <PagedList
        pager={pager}
        empty="No appointments found"
        contentStyle={{ paddingTop: 10, paddingBottom: 10 }}
        renderRow={appointment => <AppointmentCard item={appointment} type={member.type} />}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  now: { paddingHorizontal: 16, paddingBottom: 4, fontSize: 13, textAlign: 'center', color: Colors.WHITE },
});
