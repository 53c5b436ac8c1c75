import { useState } from 'react';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { Header } from '#/components/layout/Header';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { UpgradePremiumComponent } from '#/components/premium/UpgradePremiumComponent';
import type { FeedBusiness } from '#/core/platform/records';
import {
  ALL,
  FeedTabs,
  type PickedMedia,
  PostingAs,
  SelectImages,
  SelectVideos,
} from '#/features/feed/widgets';
import { Column, ignore, LONG_NAME, Phone, type Samples } from './Phone';

const categories = ['News', 'Events', LONG_NAME].map((name, index) => ({ id: index + 1, name }));
const rows = Array.from({ length: 40 }, (_, id) => ({ id, name: `Post ${id + 1}` }));
const pager = { rows, status: 'ready', refresh: async () => {}, more: async () => {} } as const;

function Tabs() {
  const [category, setCategory] = useState(ALL);
  return (
    <CollapsingHeader
      title={<Header title="My Feed" onBack={null} />}
      bars={<FeedTabs categories={categories} selectedId={category} onSelect={setCategory} />}
    >
      <PagedList pager={pager} empty="No feeds found" renderRow={({ name }) => <ListRow title={name} />} />
    </CollapsingHeader>
  );
}

function Publishing() {
  const [media, setMedia] = useState<PickedMedia[]>([]);
  const [business, setBusiness] = useState<FeedBusiness | null>(null);
  return (
    <Column>
      <PostingAs business={business} onChange={setBusiness} />
      <SelectImages
        label="ADD YOUR IMAGES"
        multipleSelection
        selectedImages={media}
        onChangeSelectedImages={setMedia}
      />
      <SelectVideos label="ADD YOUR VIDEOS" selectedVideos={media} onChangeselectedVideos={setMedia} />
      <UpgradePremiumComponent
        titleText="List for free, Go Premium"
        descriptionText="Never pay for an ad again."
        setShowGoPremiumModal={ignore}
      />
    </Column>
  );
}

export default {
  'What divides the feed, below a header that makes room': (
    <Phone>
      <Tabs />
    </Phone>
  ),
  'What a post or a listing is published with': (
    <Phone>
      <Publishing />
    </Phone>
  ),
} satisfies Samples;
