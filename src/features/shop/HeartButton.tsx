import type { StyleProp, ViewStyle } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { IconButton } from '#/components/IconButton';
import { Colors } from '#/components/theme';
import type { ShopBusiness } from './records';
import { useHeart } from './useHeart';

/** Keeps a business among the favourites. */
export function HeartButton({ business, style }: { business: ShopBusiness; style?: StyleProp<ViewStyle> }) {
  const { isFavourite, toggle, isBusy } = useHeart(business);
  return (
    <IconButton
      icon={isFavourite ? icons.favorite : icons.unfavorite}
      label={`${isFavourite ? 'Remove' : 'Add'} ${business.name} ${isFavourite ? 'from' : 'to'} my favourites`}
      color={Colors.WHITE}
      disabled={isBusy}
      onPress={toggle}
      style={style}
    />
  );
}
