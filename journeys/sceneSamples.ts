import { tileId } from '../local-platform/features/home/homeContent';
import type { SceneParams } from '../src/core/router';
import type { SceneKey } from '../src/core/scenes';

type Demanding = {
  [Key in keyof SceneParams]: Partial<SceneParams[Key]> extends SceneParams[Key] ? never : Key;
}[keyof SceneParams];

const page = { title: 'Terms', url: 'http://127.0.0.1/terms' };

/** What to open a scene with that can't be opened without parameters. */
export const sceneSamples: { [Key in SceneKey]?: object } = {
  web: page,
  CMSPages: page,
  gridListPage: { selectedNavigation: { id: tileId('Town guide'), name: 'Town guide', type: 'GRID-PAGE' } },
  chat: { channelInboxId: 801, userId: 101 },
  checkout: { title: 'Shop', productType: 'ecommerce', cartId: 1, cart: [] },
  CampaignLoyaltyDetail: { tieredLoyaltyId: 1 },
  CampaignLoyaltyHistory: { tieredLoyaltyId: 1 },
} satisfies Pick<SceneParams, Demanding>;
