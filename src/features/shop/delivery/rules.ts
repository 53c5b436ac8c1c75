import type { Position } from '#/core/places';
import { sameId } from '#/core/read';
import type {
  CartInfoRequest,
  CartLine,
  DeliveryInfo,
  DeliveryRoute,
  NewAddress,
  UserAddress,
} from '../records';

/** How the user wants to get what is in the cart. */
export interface Delivery {
  option: CartInfoRequest['delivery_type'] | null;
  area: DeliveryRoute | null;
  address: UserAddress | null;
  /** A new address is typed: none of the others is on the screen, and none is chosen. */
  isNewAddress: boolean;
  street_name: string;
  suburb: string;
  town: string;
  /** Where the new address is, once the user has said so on the map. */
  pin: Position | null;
  addressName: string;
  /** The addresses that there were before the new one was sent for the first time. */
  before: UserAddress[] | null;
  user_message: string;
}

const noAddress = {
  isNewAddress: false,
  street_name: '',
  suburb: '',
  town: '',
  pin: null,
  addressName: '',
  before: null,
};

export const noDelivery: Delivery = {
  option: null,
  area: null,
  address: null,
  ...noAddress,
  user_message: '',
};

/** Once an order is paid for, the next one has a way and a message of its own. */
export const noOrder: Partial<Delivery> = { option: null, area: null, address: null, user_message: '' };

export const canCollect = ({ has_collect }: DeliveryInfo): boolean => has_collect === 1;

export const canDeliver = ({ delivery_type_id, delivery_routes }: DeliveryInfo): boolean =>
  delivery_type_id !== 1 && delivery_routes.length > 0;

/** With this id the platform may list what has yet to become an address: the form for a new one opens with it. */
const YET_TO_BE_TYPED = 1;

/** The order must not go to an address that is no longer on the screen. */
export const typeAddress: Partial<Delivery> = { address: null, isNewAddress: true };

const isTyped = ({ line_1, line_2, line_3 }: UserAddress) => Boolean(line_1 || line_2 || line_3);

/** Where addresses are counted from 1, that is somebody's first, and stays chosen until another one is typed. */
export function chooseAddress(address: UserAddress): Partial<Delivery> {
  if (!sameId(address.id, YET_TO_BE_TYPED)) return { address };
  return isTyped(address) ? { address, isNewAddress: true } : typeAddress;
}

/** Whatever is changed, the place on the map was that of another address. */
export const typePart = (part: 'street_name' | 'suburb' | 'town', text: string): Partial<Delivery> => ({
  [part]: text,
  pin: null,
  address: null,
});

const find = <Entry extends { id: number }>(entries: Entry[], wanted: Entry | null): Entry | null =>
  entries.find(({ id }) => sameId(id, wanted?.id)) ?? null;

const linesOf = ({ addressName, street_name, suburb, town }: Delivery): Omit<UserAddress, 'id'> => ({
  nickname: addressName,
  line_1: street_name,
  line_2: suburb,
  line_3: town,
});

const textOf = ({ nickname, line_1, line_2, line_3 }: Omit<UserAddress, 'id'>) =>
  [nickname, line_1, line_2, line_3].map(part => part.trim().toLowerCase()).join('\n');

/** Among the addresses, the one that has been sent; where no answer said that it is saved, only one that is the same. */
function sentAddress(
  delivery: Delivery,
  addresses: UserAddress[],
  isSaved: boolean,
): UserAddress | undefined {
  const { before } = delivery;
  if (!before) return;
  const added = addresses.filter(address => !find(before, address));
  const isSame = (address: UserAddress) => textOf(address) === textOf(linesOf(delivery));
  return added.find(isSame) ?? (isSaved ? (added[0] ?? addresses.find(isSame)) : undefined);
}

/**
 * What an offer that was read anew makes of the choices: an area may cost more by now, an address may be gone, and
 * the new one that was sent may be among the others.
 */
export function settle(delivery: Delivery, info: DeliveryInfo, isSaved = false): Partial<Delivery> {
  const { delivery_routes, user_addresses } = info;
  const sent = sentAddress(delivery, user_addresses, isSaved);
  const address = find(user_addresses, delivery.address) ?? sent ?? null;
  const isOffered = delivery.option === 'COLLECT' ? canCollect(info) : canDeliver(info);
  return {
    option: isOffered ? delivery.option : null,
    area: find(delivery_routes, delivery.area),
    address,
    ...(address && { isNewAddress: false }),
    ...((sent || isSaved) && noAddress),
    ...(!user_addresses.length && typeAddress),
  };
}

/** The same for who may have gone on since `sent` went out: what they have chosen or typed by now is theirs. */
export const settleSent = (
  now: Delivery,
  sent: Delivery,
  info: DeliveryInfo,
  isSaved: boolean,
): Partial<Delivery> =>
  textOf(linesOf(now)) === textOf(linesOf(sent))
    ? settle({ ...now, before: sent.before }, info, isSaved)
    : settle({ ...now, before: null }, info);

/** For the map, from the parts that were typed. */
export const addressText = ({ street_name, suburb, town }: Delivery): string =>
  [street_name, suburb, town].flatMap(part => part.split(/\s+/).filter(Boolean)).join(' ');

/** What a new address lacks, in the words of its form. */
const lackingIn = ({ pin, street_name, suburb, town }: Delivery): string[] =>
  Object.entries({ street: street_name, suburb, town, 'location on the map': pin }).flatMap(
    ([name, entry]) => (entry ? [] : [name]),
  );

/** A complete address whose place is confirmed. */
export const canSave = (delivery: Delivery): boolean => delivery.isNewAddress && !lackingIn(delivery).length;

/** What is missing before a new address can be saved. */
export function missingForAddress({ addressName, area }: Delivery): string | undefined {
  if (!addressName) return 'Please input address name';
  return area ? undefined : 'Please select delivery area';
}

export const newAddress = (
  delivery: Delivery,
  { location_id }: DeliveryRoute,
  { latitude, longitude }: Position,
): NewAddress => ({ ...linesOf(delivery), latitude, longitude, location_id });

/** Whether the user has said how the order gets to them. A new address may yet have to be named. */
export const hasWay = (delivery: Delivery): boolean =>
  delivery.option === 'COLLECT' ||
  (delivery.option === 'DELIVERY' && (delivery.address !== null || canSave(delivery)));

/** What is missing before the cart can be priced. */
export function missingForCheckout(delivery: Delivery, lines: CartLine[]): string | undefined {
  const { option, area } = delivery;
  if (!option) return 'Please select delivery Option';
  if (option === 'DELIVERY' && !area) return 'Please select delivery area';
  if (!hasWay(delivery)) {
    const lacking = delivery.isNewAddress ? `\n\nStill missing: ${lackingIn(delivery).join(', ')}` : '';
    return `Please set your delivery address${lacking}`;
  }
  return lines.length ? undefined : 'Please select product';
}

/** Nothing while something is missing. */
export function cartInfoRequest(
  { option, area, address, user_message }: Delivery,
  business_id: number,
  products: CartLine[],
): CartInfoRequest | undefined {
  if (option === 'COLLECT') return { business_id, products, delivery_type: option };
  if (!option || !area || !address) return;
  return {
    business_id,
    products,
    user_message: user_message || null,
    location_id: area.location_id,
    delivery_type: option,
    user_address_id: address.id,
  };
}
