import type { Position } from '#/core/formats/places';
import { sameId } from '#/core/platform/read';
import type {
  CartInfoRequest,
  CartLine,
  DeliveryInfo,
  DeliveryRoute,
  NewAddress,
  UserAddress,
} from '../records';

/** The user's choices for collection or delivery. */
export interface Delivery {
  option: CartInfoRequest['delivery_type'] | null;
  area: DeliveryRoute | null;
  address: UserAddress | null;
  /** The form for a new address is open, and hides the list of saved addresses. */
  isNewAddress: boolean;
  street_name: string;
  suburb: string;
  town: string;
  /** The position of the new address, once the user has confirmed it on the map. */
  pin: Position | null;
  addressName: string;
  /** The saved addresses before the first attempt to save the new one. */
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

/** Clears the choices that belong to a single purchase. An address that is being typed is kept. */
export const newPurchase: Partial<Delivery> = { option: null, area: null, address: null, user_message: '' };

export const canCollect = ({ has_collect }: DeliveryInfo): boolean => has_collect === 1;

export const canDeliver = ({ delivery_type_id, delivery_routes }: DeliveryInfo): boolean =>
  delivery_type_id !== 1 && delivery_routes.length > 0;

/** The platform may list an entry with this id that isn't an address yet. Choosing it opens the form. */
const YET_TO_BE_TYPED = 1;

/** Opens the form for a new address. The saved address is deselected, because the form hides it. */
export const addressFormOpen: Partial<Delivery> = { address: null, isNewAddress: true };

const isTyped = ({ line_1, line_2, line_3 }: UserAddress) => Boolean(line_1 || line_2 || line_3);

/** The id 1 can also belong to a real address. Then it stays selected until the user types another one. */
export function chooseAddress(address: UserAddress): Partial<Delivery> {
  if (!sameId(address.id, YET_TO_BE_TYPED)) return { address };
  return isTyped(address) ? { address, isNewAddress: true } : addressFormOpen;
}

/** Changes a part of the typed address. The position and the selected address belong to the old text. */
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

/** Finds the new address among the saved ones. Unless a response has confirmed it, its text has to match. */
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
 * Updates the choices after the delivery options were reloaded: a fee may have changed, an address may be
 * gone, and the new address may have been saved.
 */
export function updateDelivery(delivery: Delivery, info: DeliveryInfo, isSaved = false): Partial<Delivery> {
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
    ...(!user_addresses.length && addressFormOpen),
  };
}

/** Like `updateDelivery`, after saving an address. Keeps what the user has changed since the request. */
export const updateAfterSave = (
  now: Delivery,
  sent: Delivery,
  info: DeliveryInfo,
  isSaved: boolean,
): Partial<Delivery> =>
  textOf(linesOf(now)) === textOf(linesOf(sent))
    ? updateDelivery({ ...now, before: sent.before }, info, isSaved)
    : updateDelivery({ ...now, before: null }, info);

/** The typed parts as a search text for the map. */
export const addressText = ({ street_name, suburb, town }: Delivery): string =>
  [street_name, suburb, town].flatMap(part => part.split(/\s+/).filter(Boolean)).join(' ');

/** The missing parts of a new address, in words for the error message. */
const lackingIn = ({ pin, street_name, suburb, town }: Delivery): string[] =>
  Object.entries({ street: street_name, suburb, town, 'location on the map': pin }).flatMap(
    ([name, entry]) => (entry ? [] : [name]),
  );

/** Whether a new address is complete, and its position confirmed on the map. */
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

/** Whether the user has chosen collection, or has an address for the delivery. A new one may lack a name. */
export const hasCollectionOrAddress = (delivery: Delivery): boolean =>
  delivery.option === 'COLLECT' ||
  (delivery.option === 'DELIVERY' && (delivery.address !== null || canSave(delivery)));

/** What is missing before the cart can be priced. */
export function missingForCheckout(delivery: Delivery, lines: CartLine[]): string | undefined {
  const { option, area } = delivery;
  if (!option) return 'Please select delivery Option';
  if (option === 'DELIVERY' && !area) return 'Please select delivery area';
  if (!hasCollectionOrAddress(delivery)) {
    const lacking = delivery.isNewAddress ? `\n\nStill missing: ${lackingIn(delivery).join(', ')}` : '';
    return `Please set your delivery address${lacking}`;
  }
  return lines.length ? undefined : 'Please select product';
}

/** Undefined while something is missing. */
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
