import Banknote from 'lucide-react-native/icons/banknote';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import UserRound from 'lucide-react-native/icons/user-round';
import { PagedList } from '#/components/lists/PagedList';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { router } from '#/core/navigation/router';
import { AppointmentCard } from '../cards/cards';
import type { Id } from '../records';
import { doctorAppointmentsPath, getDoctorApppointments } from '../requests/appointments';
import { Menu, Section } from './Section';

const menu = [
  { label: 'Appointments', icon: CalendarDays, open: () => router.open('careviaAppointments') },
  { label: 'Earnigs', icon: Banknote, open: () => router.open('careviaDoctorEarnings') },
  { label: 'Profile', icon: UserRound, open: () => router.open('careviaProfile') },
];

export function ConsultantHome({ userId }: { userId: Id }) {
  const dispatch = useDispatch();
  const pager = usePager(
    doctorAppointmentsPath(userId),
    page => dispatch(getDoctorApppointments(page)),
    userId,
  );
  useReloadOnChange(['appointments'], pager.refresh);
  return (
    <PagedList
      pager={pager}
      empty="No appointments found"
      header={
        <>
          <Menu entries={menu} />
          <Section title="Next Appointments" />
        </>
      }
      renderRow={appointment => <AppointmentCard item={appointment} type="doctor" />}
    />
  );
}
