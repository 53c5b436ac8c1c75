import dayjs from 'dayjs';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import { router } from '#/core/router';
import { useDispatch, useSlice } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { useStillHere } from '#/core/useStillHere';
import { ConsultantHome } from '../home/ConsultantHome';
import { PatientHome } from '../home/PatientHome';
import { RoleChoice } from '../home/RoleChoice';
import { signIn } from '../home/signIn';
import type { Role } from '../records';

const isRole = (text?: string | null): text is Role => text === 'patient' || text === 'doctor';

/** The telehealth service: whoever comes for the first time chooses a role, everybody else is signed in at once. */
export default function CareviaHomeContainer({ user_type }: { user_type?: string | null }) {
  const known = isRole(user_type) ? user_type : null;
  const [role, setRole] = useState(known);
  const { color_main_hex } = useApp().business;
  return (
    <Screen header={null} background={color_main_hex}>
      <Greeting />
      <View style={styles.sheet}>
        {role ? <Home role={role} onFail={() => setRole(known)} /> : <RoleChoice onChoose={setRole} />}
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
        <Text style={styles.now}>{dayjs().format('dddd, MMMM D, YYYY hh:mm A')}</Text>
      </View>
    </View>
  );
}

interface HomeProps {
  role: Role;
  /** Whoever has just chosen the role may choose again: it may be the one that the service refuses. */
  onFail: () => void;
}

function Home({ role, onFail }: HomeProps) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  const visit = useLoad(async () => {
    const outcome = await dispatch(signIn(role, token, () => isOpen.current));
    if (outcome.kind === 'ok' && outcome.data.needsDetails && isStillHere()) {
      router.open('careviaDoctorInfo', { userId: outcome.data.user.id });
    }
    if ('message' in outcome) onFail();
    return outcome;
  }, role);
  return (
    <Loaded record={visit}>
      {({ user }) => (user.type === 'patient' ? <PatientHome /> : <ConsultantHome userId={user.id} />)}
    </Loaded>
  );
}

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
