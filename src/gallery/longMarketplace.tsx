import { List } from '#/components/lists/List';
import { ListingCard } from '#/features/marketplace/list/ListingCard';
import { readItem } from '#/features/marketplace/requests/readListing';
import { ignore, Phone, type Samples } from './Phone';

const items = Array.from({ length: 1000 }, (_, index) =>
  readItem({
    id: index,
    data: {
      name: `Auction ${index}`,
      posterName: 'Johannes Shikongo',
      posterImageUrl: 'people-johannes',
      media: [{ type: 'IMAGE', name: `shops-${index % 50}` }],
      isAuction: 1,
      endDate: new Date(Date.now() + (index + 1) * 3_600_000).toISOString(),
      locationAsString: 'Windhoek',
    },
  }),
);

export default {
  '1,000 auctions': (
    <Phone>
      <List
        style={{ flex: 1 }}
        data={items}
        renderRow={item => <ListingCard item={item} onOpen={ignore} onHeart={ignore} />}
      />
    </Phone>
  ),
} satisfies Samples;
