import { path } from '#/core/platform/path';
import { listOf } from '#/core/platform/read';
import { getChoices, getTowns } from '../requests/listings';
import type { ChoiceField, Entries, ListingDescription, OptionField, TypedField } from './entries';

const text = (name: string, label: string, more: Partial<TypedField> = {}): TypedField => ({
  kind: 'text',
  name,
  label,
  ...more,
});

const choice = (
  name: string,
  label: string,
  load: ChoiceField['load'],
  more: Partial<ChoiceField> = {},
): ChoiceField => ({ kind: 'choice', name, label, load, ...more });

const categories = (id: number | string) => getChoices(path`/api/marketplace/listing/categoryandtags/${id}`);

const tags = (above: string): ChoiceField =>
  choice(
    'tags[]',
    'ADD TAGS',
    ({ id }, token) => getChoices(path`/api/marketplace/listing/tags/${id}`)(token),
    {
      above,
      isMultiple: true,
      isOptional: true,
    },
  );

const question = (name: string, label: string, start: '0' | '1'): OptionField => ({
  kind: 'options',
  name,
  label,
  start,
  options: [
    { value: '1', label: 'Yes, they can' },
    { value: '0', label: "No, they can't" },
  ],
});

const mayCall = (start: '0' | '1') => question('accept_call', 'CAN PEOPLE CALL ON THE LISTING?', start);

/** Only shown to those who post as a business. Its value is always sent, even while the field is hidden. */
const mayBid: OptionField = {
  ...question('accept_bid', 'CAN PEOPLE BID ON THE LISTING?', '1'),
  when: ({ business }) => business !== null,
  isAlwaysSent: true,
};

const place: ChoiceField[] = [
  choice('town', 'ADD TOWN', (_above, token) => getTowns(token)),
  choice(
    'location_id',
    'ADD SUBURB',
    ({ suburbs }) =>
      async () => ({ kind: 'ok', data: listOf(suburbs) }),
    { above: 'town', orElse: 'town', isOptional: true, isHiddenEmpty: true },
  ),
];

const media = { kind: 'media' } as const;
const price: TypedField = { kind: 'money', name: 'price_value', label: 'WHAT IS YOUR PRICE?' };
const description = text('description', 'GIVE A SHORT DESCRIPTION');

const count = (name: string, label: string, more: Partial<TypedField> = {}) =>
  text(name, label, { inputMode: 'numeric', placeholder: '0', ...more });

const quantity = {
  kind: 'row',
  label: 'QUANTITY',
  fields: [count('quantity', 'Quantity', { isOptional: true })],
} as const satisfies ListingDescription['fields'][number];

/** The parts that every listing has: its author and its description. */
const poster = ['business_id', 'listed_as_business_id', 'user_id'];
const about = ['location_id', 'name', 'description', 'accept_bid', 'accept_call', 'price_value'];

const property: ListingDescription = {
  title: 'Property Listing',
  address: path`/api/marketplace/listing/property/add`,
  fields: [
    {
      kind: 'options',
      name: 'listing_type',
      label: '',
      options: [
        { value: '16', label: 'FOR SALE' },
        { value: '15', label: 'FOR RENT' },
      ],
    },
    choice('property_type', 'PROPERTY TYPE', ({ id }, token) => categories(id)(token), {
      above: 'listing_type',
    }),
    choice(
      'category',
      'TYPE',
      ({ id }, token) => getChoices(path`/api/marketplace/listing/subcategories/${id}`, 'description')(token),
      { above: 'property_type', orElse: 'property_type', isOptional: true, isHiddenEmpty: true },
    ),
    text('name', 'NAME YOUR PROPERTY'),
    description,
    text('erf_size', 'PROPERTY SIZE (in m2)', { placeholder: 'E.g. 512', inputMode: 'numeric' }),
    text('floor_size', 'FLOOR SIZE (in m2)', { placeholder: 'E.g. 256', inputMode: 'numeric' }),
    media,
    ...place,
    tags('property_type'),
    {
      kind: 'row',
      label: 'PROPERTY FEATURES',
      fields: [
        count('bedroom_count', 'Bedrooms', { maxLength: 2 }),
        count('bathroom_count', 'Bathrooms', { maxLength: 2 }),
        count('garage_count', 'Garages', { maxLength: 2 }),
      ],
    },
    mayCall('0'),
    price,
  ],
  fixed: { listing_type_id: '5', accept_bid: '1' },
  parts: [
    'listing_type_id',
    'listing_type',
    ...poster,
    ...about,
    'category',
    'erf_size',
    'floor_size',
    'bathroom_count',
    'bedroom_count',
    'garage_count',
    'property_type',
    'tags[]',
  ],
};

const isVehicle = ({ texts }: Entries) => texts.listing_type === 'VEHICLE';

/** The ids of the categories that contain the tags for new and for used cars. */
const carTags = { NEW: 11, USED: 12 };

const car: ListingDescription = {
  title: 'Car Listing',
  address: path`/api/marketplace/listing/car/add`,
  fields: [
    {
      kind: 'options',
      name: 'listing_type',
      label: '',
      options: [
        { value: 'VEHICLE', label: 'VEHICLES' },
        { value: 'PARTS', label: 'PARTS & ACCESSORIES' },
      ],
    },
    choice('car_make', 'CAR MAKE', (_above, token) =>
      getChoices(path`/api/marketplace/listing/car/make`)(token),
    ),
    choice(
      'car_model',
      'CAR MODEL',
      ({ id }, token) => getChoices(path`/api/marketplace/listing/car/model/${id}`)(token),
      { above: 'car_make' },
    ),
    choice('model_type', 'MODEL TYPE', (_above, token) =>
      getChoices(path`/api/marketplace/listing/car/type`)(token),
    ),
    {
      kind: 'options',
      name: 'car_listing_type',
      label: 'WHAT IS THE STATE OF THIS LISTING?',
      options: [
        { value: 'NEW', label: 'New' },
        { value: 'USED', label: 'Pre-Owned' },
      ],
    },
    {
      kind: 'options',
      name: 'transmission_type',
      label: 'TRANSMISSION TYPE',
      when: isVehicle,
      options: [
        { value: 'MANUAL', label: 'Manual' },
        { value: 'AUTOMATIC', label: 'Automatic' },
      ],
    },
    {
      kind: 'options',
      name: 'fuel_type',
      label: 'FUEL TYPE',
      when: isVehicle,
      options: [
        { value: 'PETROL', label: 'Petrol' },
        { value: 'DIESEL', label: 'Diesel' },
      ],
    },
    text('name', 'NAME THIS LISTING'),
    description,
    text('mileage', 'MILEAGE Km', { placeholder: 'E.g. 512', inputMode: 'numeric', when: isVehicle }),
    text('engine_size', 'ENGINE SIZE', { placeholder: 'E.g. 1.0', inputMode: 'decimal', when: isVehicle }),
    text('year_registered', 'YEAR REGISTERED', { placeholder: 'E.g. 2020', inputMode: 'numeric' }),
    media,
    ...place,
    {
      ...tags('car_listing_type'),
      load: ({ id }, token) =>
        getChoices(path`/api/marketplace/listing/tags/${id === 'NEW' ? carTags.NEW : carTags.USED}`)(token),
      isKeptOnChange: true,
    },
    mayCall('1'),
    price,
  ],
  fixed: { listing_type_id: '6', accept_bid: '1' },
  parts: [
    'listing_type_id',
    'listing_type',
    ...poster,
    ...about,
    'model_type',
    'car_make',
    'year_registered',
    'car_listing_type',
    'fuel_type',
    'mileage',
    'engine_size',
    'transmission_type',
    'car_model',
    'tags[]',
  ],
};

/** The fields for goods that are sold by the piece; they follow category and name. */
const goods: ListingDescription['fields'] = [
  description,
  quantity,
  media,
  ...place,
  tags('category'),
  mayCall('0'),
  mayBid,
  price,
];

const shop: ListingDescription = {
  // Headers draw the first word white. Non-breaking spaces turn these three words into one.
  title: 'Shop\u00a0&\u00a0Buy Listing',
  address: path`/api/marketplace/listing/shopandbuy/add`,
  fields: [
    choice('category', 'CATEGORY', (_above, token) => categories(5)(token)),
    text('name', 'NAME THIS LISTING'),
    ...goods,
  ],
  fixed: { listing_type_id: '9' },
  parts: [
    'listing_type_id',
    'business_id',
    'user_id',
    'listed_as_business_id',
    ...about,
    'category',
    'quantity',
    'tags[]',
  ],
};

const agriculture: ListingDescription = {
  title: 'Agriculture Listing',
  address: path`/api/marketplace/listing/agriculture/add`,
  fields: [
    choice('category', 'AGRICULTURE TYPE', (_above, token) => categories(163)(token)),
    text('name', 'NAME YOUR AGRICULTURE'),
    ...goods,
  ],
  fixed: { listing_type_id: '12' },
  parts: ['listing_type_id', ...poster, ...about, 'category', 'quantity', 'tags[]'],
};

const raffle: ListingDescription = {
  title: 'Raffle Sale',
  address: path`/api/marketplace/listing/raffle/add`,
  isFree: true,
  fields: [
    choice('category[]', 'RAFFLE CATEGORY', (_above, token) => categories(172)(token)),
    text('name', 'NAME YOUR RAFFLE'),
    text('description', 'GIVE A DESCRIPTION', { multiline: true, placeholder: 'Keep it short and simple' }),
    { kind: 'money', name: 'price_value', label: 'TICKET PRICE' },
    {
      kind: 'options',
      name: 'raffle_type',
      label: 'TYPE OF RAFFLE TICKETS',
      options: [
        {
          value: 'FIXED_NUMBER',
          label: 'Fixed number',
          caption: 'Fixed number: Define how many tickets you want to sell.',
        },
        {
          value: 'MINIMUM_NUMBER',
          label: 'Minimum number',
          caption: 'Minimum number: Define the least amount of tickets you want to sell.',
        },
        {
          value: 'UNLIMITED',
          label: 'No limit',
          caption: 'No limit: You want to sell as many tickets before the time limit is done.',
        },
      ],
    },
    text('raffle_quantity', 'SET THE LIMIT', {
      inputMode: 'numeric',
      range: [1, Infinity],
      when: ({ texts }) => texts.raffle_type !== 'UNLIMITED',
      isAlwaysSent: true,
      unit: ({ texts }) => (texts.raffle_type === 'FIXED_NUMBER' ? 'FIXED No.' : 'Minimum No.'),
      notes: [
        'Note that once the limit for this raffle has been reached, it will come to a close and a winner will be chosen at random.',
        'Velmo will refund all raffle ticket purchased in Querl$, if the sales limit was not reached in the allotted time.',
      ],
    }),
    text('duration', 'RAFFLE DURATION (in days)', {
      inputMode: 'numeric',
      placeholder: 'E.g. 28 (maximum 32 days)',
      range: [1, 32],
    }),
    media,
    ...place,
    tags('category[]'),
    mayCall('0'),
  ],
  fixed: { listing_type_id: '13', accept_bid: '0', is_auction: '1', is_raffle: '1' },
  parts: [
    'listing_type_id',
    ...poster,
    ...about,
    'raffle_type',
    'raffle_quantity',
    'duration',
    'is_auction',
    'is_raffle',
    'category[]',
    'tags[]',
  ],
  terms: {
    title: 'Raffle Sale Terms',
    heading: 'On completion of the raffle you need to submit the following to receive your funds:',
    lines: [
      '1) A certified copy of your Namibian ID.',
      '2) Police declaration of prize(s) condition and ownership OR original proof of purchase.',
      '3) Proof that the prize has been handed over to the Winner.',
    ],
    phrase: 'I accept',
  },
};

/** The form for each marketplace type. Properties have two types. */
const forms: Record<number, ListingDescription> = {
  1: shop,
  2: property,
  3: car,
  5: agriculture,
  7: property,
  9: raffle,
};

const PROPERTY = 2;
const PROPERTY_TO_RENT = 7;
const RAFFLE = 9;

/** The form for a tab of a marketplace, if any. For raffles, premium members get it on every tab. */
export function formFor(type: number, tab: number, isMember: boolean): ListingDescription | undefined {
  const isOwnTab = tab === type || (type === PROPERTY && tab === PROPERTY_TO_RENT);
  return isOwnTab || (type === RAFFLE && isMember) ? forms[type] : undefined;
}
