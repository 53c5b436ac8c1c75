import type { ComponentProps } from 'react';
import { icons } from '#/components/artwork/icons';
import { IconButton } from '#/components/IconButton';
import type { ShopBusiness } from './records';
import { useHeart } from './useHeart';

interface Props extends Pick<ComponentProps<typeof IconButton>, 'color' | 'style'> {
  business: ShopBusiness;
}

/** Adds a business to the favourites, or removes it. */
export function HeartButton({ business, ...buttonProps }: Props) {
  const { isFavourite, toggle, isBusy } = useHeart(business);
  return (
    <IconButton
      icon={isFavourite ? icons.favorite : icons.unfavorite}
      label={`${isFavourite ? 'Remove' : 'Add'} ${business.name} ${isFavourite ? 'from' : 'to'} my favourites`}
      disabled={isBusy}
      onPress={toggle}
      {...buttonProps}
    />
  );
}
