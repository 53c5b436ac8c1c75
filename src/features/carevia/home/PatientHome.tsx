import CalendarDays from 'lucide-react-native/icons/calendar-days';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { EmptyList } from '#/components/lists/EmptyList';
import { RefreshControl } from '#/components/lists/RefreshControl';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { AppointmentCard, ChangeRequestCard, ProfessionalCard } from '../cards/cards';
import type { Specialty } from '../records';
import { getChangeRequests, getNextAppointment } from '../requests/appointments';
import { getFeaturedDoctors, getSpecialties } from '../requests/consultants';
import { Menu, Section } from './Section';

const menu = [{ label: 'Appointments', icon: CalendarDays, open: () => router.open('careviaAppointments') }];

export function PatientHome() {
  const dispatch = useDispatch();
  const specialties = useLoad(() => dispatch(getSpecialties()));
  const featured = useLoad(() => dispatch(getFeaturedDoctors()));
  const next = useLoad(() => dispatch(getNextAppointment()));
  const requests = useLoad(() => dispatch(getChangeRequests()));
  const own = [requests, next];
  const all = [specialties, featured, ...own];
  const reload = (parts: { reload: () => Promise<void> }[]) => Promise.all(parts.map(part => part.reload()));
  useReloadOnChange(['appointments'], () => reload(own));

  return (
    <ScrollView
      contentContainerStyle={styles.content}
      refreshControl={
        <RefreshControl
          refreshing={all.some(({ status }) => status === 'refreshing')}
          onRefresh={() => void reload(all)}
        />
      }
    >
      <Menu entries={menu} />
      {(requests.data?.length || requests.status === 'failed') && (
        <Section title="Change Request">
          <Loaded record={requests}>
            {rows => rows.map(request => <ChangeRequestCard key={request.id} item={request} />)}
          </Loaded>
        </Section>
      )}
      <Section title="Specialties">
        <Loaded record={specialties}>{rows => <Specialties rows={rows} />}</Loaded>
      </Section>
      {(next.data || next.status === 'failed') && (
        <Section title="Next Appointment">
          <Loaded record={next}>
            {appointment => appointment && <AppointmentCard item={appointment} type="patient" />}
          </Loaded>
        </Section>
      )}
      <Section
        title="Top Consultants"
        action={
          featured.status !== 'loading' && (
            <Button
              label="View all"
              kind="plain"
              small
              onPress={() => router.open('careviaDoctors')}
              style={styles.all}
            />
          )
        }
      >
        <Loaded record={featured}>
          {rows =>
            rows.length ? (
              rows.map(doctor => <ProfessionalCard key={doctor.id} item={doctor} />)
            ) : (
              <EmptyList text="No Featured Doctors" />
            )
          }
        </Loaded>
      </Section>
    </ScrollView>
  );
}

function Specialties({ rows }: { rows: Specialty[] }) {
  const { color_main_hex } = useApp().business;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
      {rows.map(({ id, title }, index) => {
        const isFilled = index % 2 === 0;
        return (
          <Touchable
            key={id}
            onPress={() => router.open('careviaDoctors', { searchType: 'category', searchParam: id })}
            style={[styles.specialty, isFilled && { backgroundColor: color_main_hex }]}
          >
            <Text style={[styles.title, isFilled && styles.onColor]}>{title}</Text>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // Brings the text to the edge of the cards below.
  all: { marginRight: -12 },
  content: { paddingBottom: 24 },
  strip: { gap: 10, paddingHorizontal: 16, paddingVertical: 6 },
  specialty: {
    ...CommonStyles.iosShadow,
    minWidth: 120,
    minHeight: 72,
    justifyContent: 'center',
    padding: 12,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  title: { ...CommonStyles.heeboMedium, fontSize: 14, textAlign: 'center' },
  onColor: { color: Colors.WHITE },
});
