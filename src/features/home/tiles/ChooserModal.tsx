import BookImage from 'lucide-react-native/icons/book-image';
import BookOpen from 'lucide-react-native/icons/book-open';
import Car from 'lucide-react-native/icons/car';
import Compass from 'lucide-react-native/icons/compass';
import Gavel from 'lucide-react-native/icons/gavel';
import Hammer from 'lucide-react-native/icons/hammer';
import House from 'lucide-react-native/icons/house';
import MapIcon from 'lucide-react-native/icons/map';
import Search from 'lucide-react-native/icons/search';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Tags from 'lucide-react-native/icons/tags';
import Tickets from 'lucide-react-native/icons/tickets';
import Tractor from 'lucide-react-native/icons/tractor';
import Utensils from 'lucide-react-native/icons/utensils';
import { OptionsCard } from '#/components/dialogs/OptionsCard';
import type { Icon } from '#/components/IconButton';
import type { Chooser } from '../destinations';

/** The options of each chooser, with the keys of their destinations. */
const options: Record<Chooser, [label: string, key: string, icon: Icon][]> = {
  travel: [
    ['TravelMap', 'travelMap', MapIcon],
    ['Directory', 'directory', BookOpen],
    ['Search', 'myOperator', Search],
    ['Navigate', 'navigateMenu', Compass],
    ['Brochures', 'brochures', BookImage],
    ['Bid & Quote', 'quoteBidVelmo', Gavel],
  ],
  marketplace: [
    ['Shop & Buy', 'marketplaceShop', Tags],
    ['Cars', 'marketplaceCar', Car],
    ['Properties', 'marketplaceProperty', House],
    ['Agriculture', 'marketplaceAgriculture', Tractor],
    ['Raffles', 'marketplaceRaffle', Tickets],
    ['Auctions', 'marketplaceAuction', Hammer],
  ],
  shop: [
    ['Velmo Eats', 'shopEats', Utensils],
    ['Velmo Store', 'shopStore', ShoppingBag],
  ],
};

interface Props {
  chooser: Chooser;
  onChoose: (key: string) => void;
  onClose: () => void;
}

/** Lets the user choose one of several features that share a tile. */
export function ChooserModal({ chooser, onChoose, onClose }: Props) {
  return (
    <OptionsCard
      title="Choose an option"
      options={options[chooser].map(([label, key, icon]) => ({ label, icon, onPress: () => onChoose(key) }))}
      onClose={onClose}
    />
  );
}
