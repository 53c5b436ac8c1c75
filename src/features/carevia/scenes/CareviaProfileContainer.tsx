import CalendarClock from 'lucide-react-native/icons/calendar-clock';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import UserRoundPen from 'lucide-react-native/icons/user-round-pen';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { Colors } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import type { Id } from '../records';
import { useMember } from '../useMember';

const entries = [
  {
    title: 'Consultant Info',
    detail: 'Change your consultant info',
    icon: UserRoundPen,
    open: (userId: Id) => router.open('careviaDoctorInfo', { userId }),
  },
  {
    title: 'Schedule',
    detail: 'Change your schedule',
    icon: CalendarClock,
    open: () => router.open('careviaDoctorSchedule'),
  },
];

/** Lets consultants edit their details and their schedule. */
export default function CareviaProfileContainer() {
  const { id, type } = useMember();
  const { color_main_hex } = useApp().business;
  return (
    <Screen title="Profile" scrolls>
      {type === 'doctor' &&
        entries.map(({ title, detail, icon: Drawing, open }) => (
          <ListRow
            key={title}
            title={title}
            detail={detail}
            start={<Drawing size={28} color={color_main_hex} />}
            end={<ChevronRight size={20} color={Colors.GREY_2} />}
            onPress={() => open(id)}
          />
        ))}
    </Screen>
  );
}
