import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import { Colors } from '../theme';

/** Marks an option as chosen or not, where several can be chosen. */
export const TickMark = ({ isOn }: { isOn: boolean }) =>
  isOn ? <SquareCheck size={24} color={Colors.PRIMARY_COLOR} /> : <Square size={24} color={Colors.GREY_2} />;
