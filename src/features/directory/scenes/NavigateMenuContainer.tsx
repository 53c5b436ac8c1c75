import ConciergeBell from 'lucide-react-native/icons/concierge-bell';
import { icons } from '#/components/artwork/icons';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { PictureMenu } from '../PictureMenu';
import { getListingDirectory } from '../slices/navigateMenu';

const own = [
  {
    name: 'My Concierge',
    icon: ConciergeBell,
    color: Colors.PRIMARY_COLOR,
    onPress: () => router.open('myOperator'),
  },
  { name: 'My Itinerary', icon: icons.favorite, color: '#C8325A', onPress: () => router.open('myItinerary') },
];

/** The start of the travel section: the user's own lists, and the regions. */
export default function NavigateMenuContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const regions = useLoad(() => dispatch(getListingDirectory(token)));
  return (
    <PictureMenu
      fixed={own}
      nodes={regions}
      onOpen={({ id }) => router.open('ecosystemCategory', { ecosystemId: id })}
      empty="No listing found"
    />
  );
}
