import Building2 from 'lucide-react-native/icons/building-2';
import Mountain from 'lucide-react-native/icons/mountain';
import PawPrint from 'lucide-react-native/icons/paw-print';
import Waves from 'lucide-react-native/icons/waves';

/** Coast, capital, dunes and wildlife: the pictures for the first four entries of any list. */
export const regionPictures = [
  { icon: Waves, color: '#2F7FBF' },
  { icon: Building2, color: '#7A5AC8' },
  { icon: Mountain, color: '#D9783A' },
  { icon: PawPrint, color: '#5C8A3A' },
];
