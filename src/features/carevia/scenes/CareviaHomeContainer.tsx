import dayjs from 'dayjs';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { TimeText } from '#/components/TimeText';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import type { Outcome } from '#/core/data/operation';
import { useDispatch, useRead, useSlice } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillHere, useStillOpen } from '#/core/navigation/useStillHere';
import { useApp } from '#/core/user/appContext';
import { withTimeout } from '#/core/withTimeout';
import { ConsultantHome } from '../home/ConsultantHome';
import { PatientHome } from '../home/PatientHome';
import { RoleChoice } from '../home/RoleChoice';
import { signIn } from '../home/signIn';
import type { CareviaUser, Role } from '../records';
import { getAuthenticatedDoctor } from '../requests/consultants';

const isRole = (text?: string | null): text is Role => text === 'patient' || text === 'doctor';

/** The telehealth home. Users without a known role choose one first, all others are signed in at once. */
export default function CareviaHomeContainer({ user_type }: { user_type?: string | null }) {
  const { color_main_hex } = useApp().business;
  const enter = useEntry();
  return (
    <Screen header={null} background={color_main_hex}>
      <Greeting />
      <View style={styles.sheet}>
        {isRole(user_type) ? <KnownMember enter={() => enter(user_type)} /> : <Newcomer enter={enter} />}
      </View>
    </Screen>
  );
}

function Greeting() {
  const { auth } = useSlice('carevia');
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.head, { paddingTop: top + 4 }]}>
      <IconButton icon={ChevronLeft} label="Back" color={Colors.WHITE} size={30} onPress={router.pop} />
      <View style={styles.greeting}>
        <Text role="heading" style={styles.hello}>
          {auth ? `Hello\n${auth.user.first_name}!` : 'Hello!'}
        </Text>
        <TimeText style={styles.now}>{now => dayjs(now).format('dddd, MMMM D, YYYY hh:mm A')}</TimeText>
      </View>
    </View>
  );
}

type Entered = Promise<Outcome<CareviaUser>>;

function useEntry(): (role: Role) => Entered {
  const dispatch = useDispatch();
  const read = useRead();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const isStillOpen = useStillOpen();
  return async role => {
    const member = await dispatch(signIn(role, token, isStillOpen));
    if (member.kind !== 'ok' || member.data.type === 'patient') return member;
    const { id: userId } = member.data;
    // Consultants can use their appointments even if their details can't be loaded.
    const details = await withTimeout(read(getAuthenticatedDoctor(userId)));
    // Patients can't find consultants whose details aren't verified yet.
    const needsDetails = details?.kind === 'ok' && !details.data?.is_verified;
    if (needsDetails && isStillHere()) router.open('careviaDoctorInfo', { userId });
    return member;
  };
}

function KnownMember({ enter }: { enter: () => Entered }) {
  const member = useLoad(enter);
  return <Loaded record={member}>{user => <Dashboard user={user} />}</Loaded>;
}

/** Shows the choice of a role until the sign-in has worked, because the service may refuse a role. */
function Newcomer({ enter }: { enter: (role: Role) => Entered }) {
  const [user, setUser] = useState<CareviaUser | null>(null);
  const [choose, isBusy] = useSubmit(async (role: Role) => {
    const member = await enter(role);
    if (member.kind === 'ok') setUser(member.data);
  });
  return user ? <Dashboard user={user} /> : <RoleChoice isBusy={isBusy} onChoose={choose} />;
}

const Dashboard = ({ user: { id, type } }: { user: CareviaUser }) =>
  type === 'patient' ? <PatientHome /> : <ConsultantHome userId={id} />;

const styles = StyleSheet.create({
  head: { flexDirection: 'row', paddingHorizontal: 4, paddingBottom: 16 },
  greeting: { flex: 1, paddingTop: 6, paddingRight: 12 },
  hello: { ...CommonStyles.heeboBold, fontSize: 24, lineHeight: 30, color: Colors.WHITE },
  now: { fontSize: 13, lineHeight: 19, color: Colors.WHITE },
  sheet: {
    flex: 1,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
});
