import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { Colors } from '../theme';

/** Marks an option as chosen or not, where only one can be chosen. */
export const RadioMark = ({ isOn }: { isOn: boolean }) =>
  isOn ? <CircleCheck size={24} color={Colors.PRIMARY_COLOR} /> : <Circle size={24} color={Colors.GREY_2} />;
