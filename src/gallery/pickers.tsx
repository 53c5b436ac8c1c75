import { useState } from 'react';
import { Button } from '#/components/Button';
import { CountryPicker } from '#/components/CountryPicker';
import { SearchModal } from '#/components/dialogs/SearchModal';
import * as fullScreen from '#/components/FilterTags/fullScreen';
import * as searchable from '#/components/FilterTags/searchable';
import { PickerList } from '#/components/fields/PickerList';
import type { PickListItem } from '#/components/fields/SelectField';
import { SelectInput } from '#/components/fields/SelectInput';
import { SelectMultipleInput } from '#/components/fields/SelectMultipleInput';
import { type FeedCategory, SearchFilterModal } from '#/components/SearchFilterModal';
import type { FilterTag } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { Column, ignore, LONG_NAME, Phone, type Samples } from './Phone';

const towns = ['Windhoek', 'Swakopmund', 'Walvis Bay', LONG_NAME, 'Oshakati', 'Rundu', 'Port Louis'].map(
  (name, index) => ({ id: index + 1, name }),
);

const keywords: FilterTag[] = [{ id: 1, name: 'Braai' }, { id: 2, tag_value: 'Car wash' }, { id: 3 }];

const category = (id: number, name: string, subcategories?: FeedCategory[]) => ({ id, name, subcategories });
const categories = [
  category(4, 'Shop and buy', [
    category(41, 'Clothes', [
      category(411, 'Shoes', [category(4111, 'Sandals')]),
      category(412, 'Hats against the sun of the north'),
    ]),
    category(42, 'Furniture', [category(421, 'Chairs'), category(422, 'Tables')]),
    category(43, LONG_NAME),
  ]),
];

function OneOfTowns({ fromSignUp, title }: { fromSignUp?: boolean; title?: string }) {
  const [town, setTown] = useState<(typeof towns)[number]>();
  return (
    <SelectInput
      label="TOWN"
      placeholder="Tap to edit"
      title={title}
      items={towns}
      selected={town}
      fromSignUp={fromSignUp}
      onChangeSelectedItem={setTown}
    />
  );
}

function ManyTowns() {
  const [chosen, setChosen] = useState<PickListItem[]>([]);
  return (
    <SelectMultipleInput
      label="TOWNS"
      items={towns}
      selectedItems={chosen}
      onChangeSelectedItem={setChosen}
    />
  );
}

function Fields() {
  return (
    <Phone>
      <Column>
        <OneOfTowns title="Choose a town" />
        <OneOfTowns fromSignUp />
        <SelectInput items={towns} selected={towns[3]} onChangeSelectedItem={ignore} />
        <SelectInput items={[]} onChangeSelectedItem={ignore} />
        <ManyTowns />
        <SelectMultipleInput selectedItems={towns} onChangeSelectedItem={ignore} />
      </Column>
    </Phone>
  );
}

type Open = 'towns' | 'keywords' | null;

function TownsAndKeywords({
  form: { FilterTagsModal },
  bar,
}: {
  form: Pick<typeof searchable, 'FilterTagsModal'>;
  bar: 'chip' | 'pills';
}) {
  const { business, selectedLocation } = useApp();
  const [open, setOpen] = useState<Open>(null);
  const [pickedTowns, setTowns] = useState<FilterTag[]>();
  const [chosenKeywords, setKeywords] = useState<FilterTag[]>([]);
  const chosenTowns = pickedTowns ?? selectedLocation;
  const close = () => setOpen(null);
  return (
    <Phone>
      {bar === 'chip' ? (
        <searchable.FilterTags
          selectedLocationTags={chosenTowns}
          handleLocationTagsModal={() => setOpen('towns')}
        />
      ) : (
        <fullScreen.FilterTags
          business={business}
          selectedKeywordTags={chosenKeywords}
          selectedLocationTags={chosenTowns}
          handleKeywordTagsModal={() => setOpen('keywords')}
          handleLocationTagsModal={() => setOpen('towns')}
        />
      )}
      <FilterTagsModal
        isLocationItem
        items={towns}
        selectedItems={chosenTowns}
        showModal={open === 'towns'}
        handleShowModal={close}
        onChangeSelectedItem={setTowns}
      />
      <FilterTagsModal
        items={keywords}
        selectedItems={chosenKeywords}
        showModal={open === 'keywords'}
        handleShowModal={close}
        onChangeSelectedItem={setKeywords}
      />
    </Phone>
  );
}

function Filters() {
  const [isOpen, setOpen] = useState(true);
  const [chosen, setChosen] = useState<FeedCategory[]>([]);
  const [tags, setTags] = useState(keywords.slice(0, 2));
  return (
    <Phone>
      <SearchFilterModal
        showSearchFilterModal={isOpen}
        categoryList={categories}
        selectedMarketplaceType={4}
        selectedCategory={chosen}
        setSelectedCategory={setChosen}
        selectedKeywordTags={tags}
        onChangeSelectedItem={setTags}
        handleKeywordTagsModal={ignore}
        setKeywords={ignore}
        setCurrentPage={ignore}
        handleGetFilterResult={ignore}
        setshowSearchFilterModal={setOpen}
      />
    </Phone>
  );
}

function BusinessesByName() {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <Phone>
      <Column>
        <Button label="SEARCH" onPress={() => setOpen(true)} />
      </Column>
      <SearchModal
        visible={isOpen}
        search={async () => ({ kind: 'ok', data: { rows: towns, next: null } })}
        onPick={close}
        onClose={close}
      />
    </Phone>
  );
}

export default {
  'Businesses by name': <BusinessesByName />,
  'Fields for a choice': <Fields />,
  'Towns and keywords, searchable': <TownsAndKeywords form={searchable} bar="chip" />,
  'Towns and keywords, full-screen': <TownsAndKeywords form={fullScreen} bar="pills" />,
  'Set Filters': <Filters />,
  'A list that is loading': (
    <Phone>
      <PickerList
        visible
        isLoading
        closeLabel="DONE"
        items={[]}
        labelOf={String}
        onPick={ignore}
        onClose={ignore}
      />
    </Phone>
  ),
  'Dial codes': (
    <Phone>
      <CountryPicker close selectCountry={ignore} onClose={ignore} />
    </Phone>
  ),
} satisfies Samples;
