import type { Account } from '#/core/platform/records';
import type { QuoteBidRequest } from '#/features/enquiries/records';
import type { Feature, Platform } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { address, paginate, refuse } from '../../responses';
import { sendChatMessage } from '../chat/conversations';
import { conversationWith } from '../chat/starts';
import { listedOf } from '../directory/businesses';

/** Categories for quotes: name, icon, subcategories and the trades that belong to them. */
const categories = [
  ['Catering', 'utensils', ['Parties', 'Weddings', 'Offices'], ['Bakeries', 'Grills', 'Cafés']],
  ['Car repairs', 'car', ['Tyres', 'Brakes'], ['Cars']],
  ['Building', 'hammer', ['Walls', 'Roofs', 'Paint'], ['Home & garden']],
  ['Travel', 'plane', ['Rooms', 'Tours'], ['Travel']],
  ['Computers', 'smartphone', [], ['Electronics']],
  ['Health', 'heart-pulse', ['Hair', 'Glasses'], ['Health & beauty']],
  ['Clothes', 'shirt', [], ['Fashion', 'Sports']],
  ['Presents', 'gift', [], ['Gifts', 'Books & toys']],
].map(([name, icon, subs, trades], index) => ({
  id: 71 + index,
  name: name as string,
  image_url: address(`/cdn/image/upload/v1/line-${icon}`),
  categorysubs: (subs as string[]).map((description, place) => ({
    id: 710 + index * 10 + place,
    description,
  })),
  trades: trades as string[],
}));

const numbers = (value: unknown) => (Array.isArray(value) ? value.map(Number) : []);

/** Businesses that fit a request: of one of its categories, in one of its towns, with one of its tags. */
function matching({ state }: Platform, { body }: PlatformRequest<Account>) {
  const [cats, towns, tags] = [body.listing_cats, body.location_id, body.tags].map(numbers) as [
    number[],
    number[],
    number[],
  ];
  const trades = categories.filter(({ id }) => cats.includes(id)).flatMap(category => category.trades);
  return listedOf(state)
    .filter(
      ({ profile }) =>
        (!cats.length || trades.includes(profile.category)) &&
        (!towns.length || towns.includes(profile.town.id)) &&
        (!tags.length || profile.tags.some(({ id }) => tags.includes(id))),
    )
    .map(({ merchant: { business_id: id, name, image_logo_name } }) => ({ id, name, image_logo_name }));
}

/** Asks businesses for a price. They answer in the inbox. */
export const quotes: Feature = platform => {
  platform.get('/api/bidquote/categories/get', { auth: false }, () => ({
    data: categories.map(({ trades, ...category }) => category),
  }));

  platform.post('/api/bidquote/allbusinesses/get', request => {
    const search = request.text('search', '').toLowerCase();
    const found = matching(platform, request).filter(({ name }) => name.toLowerCase().includes(search));
    return { data: paginate(found, request, 12) };
  });

  const answer = (request: PlatformRequest<Account>, businesses: number[]) => {
    const { type, name, budget } = request.body as unknown as QuoteBidRequest;
    if (type !== 'QUOTE' && type !== 'BID') throw refuse(422, 'Please ask for a quote or a bid.');
    if (type === 'BID' && !/^\d+\.\d\d$/.test(budget ?? '')) throw refuse(422, 'Please name your budget.');
    if (!businesses.length) throw refuse(422, 'No business matches your request.');
    for (const id of businesses) {
      const conversation = conversationWith(platform.state, id, request.user);
      const author = { id, name: conversation.name, last_name: '', image_name: conversation.image_name };
      const what = type === 'BID' ? `${name || 'Your bid'}, for ${budget}` : name;
      sendChatMessage(
        platform,
        conversation,
        author,
        `Thank you for asking us! "${what}": we will write to you today.`,
      );
    }
    return { data: { businesses: businesses.length }, message: 'Your request is on its way.' };
  };

  platform.post('/api/bidquote/create', request => {
    requireOwnId(request, 'user_id');
    const chosen = numbers(request.body.business_ids);
    return answer(request, chosen.length ? chosen : matching(platform, request).map(({ id }) => id));
  });
  platform.post('/api/bidquote/create/business', request => answer(request, [request.number('business_id')]));
};
