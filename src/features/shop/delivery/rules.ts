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
  /** Types a new address although there are some. */
  isNewAddress: boolean;
  street_name: string;
  suburb: string;
  town: string;
  /** Where the new address is, once the user has said so on the map. */
  pin: Position | null;
  addressName: string;
  user_message: string;
}

const noAddress = {
  isNewAddress: false,
  street_name: '',
  suburb: '',
  town: '',
  pin: null,
  addressName: '',
};

export const noDelivery: Delivery = {
  option: null,
  area: null,
  address: null,
  ...noAddress,
  user_message: '',
};

/** Who goes back to the products finds the chosen address and the message again. */
export const leave = ({ address, addressName, user_message }: Delivery): Delivery => ({
  ...noDelivery,
  address,
  addressName,
  user_message,
});

/** Once a new address is saved, it is one of those to choose from. */
export const withSavedAddress = (delivery: Delivery): Delivery => ({
  ...delivery,
  ...noAddress,
  address: null,
});

export const canCollect = ({ has_collect }: DeliveryInfo): boolean => has_collect === 1;

export const canDeliver = ({ delivery_type_id, delivery_routes }: DeliveryInfo): boolean =>
  delivery_type_id !== 1 && delivery_routes.length > 0;

/** With this id the platform lists what has yet to become an address. */
const YET_TO_BE_TYPED = 1;

export const chooseAddress = (delivery: Delivery, address: UserAddress): Delivery => ({
  ...delivery,
  address,
  isNewAddress: sameId(address.id, YET_TO_BE_TYPED),
});

/** The order must not go to an address that is no longer on the screen. */
export const typeAddress = (delivery: Delivery): Delivery => ({
  ...delivery,
  address: null,
  isNewAddress: true,
});

/** For the map, from the parts that were typed. */
export const addressText = ({ street_name, suburb, town }: Delivery): string =>
  [street_name, suburb, town].flatMap(part => part.split(/\s+/).filter(Boolean)).join(' ');

export const canSave = ({ pin, street_name, suburb, town }: Delivery): boolean =>
  Boolean(pin && street_name && suburb && town);

/** What is missing before a new address can be saved. */
export function missingForAddress({ addressName, area }: Delivery): string | undefined {
  if (!addressName) return 'Please input address name';
  return area ? undefined : 'Please select delivery area';
}

export function newAddress(
  { addressName, street_name, suburb, town }: Delivery,
  { location_id }: DeliveryRoute,
  { latitude, longitude }: Position,
): NewAddress {
  return {
    nickname: addressName,
    line_1: street_name,
    line_2: suburb,
    line_3: town,
    latitude,
    longitude,
    location_id,
  };
}

/** What is missing before the cart can be priced. */
export function missingForCheckout({ option, area, address }: Delivery, lines: CartLine[]) {
  if (!option) return 'Please select delivery Option';
  if (option === 'DELIVERY' && !area) return 'Please select delivery area';
  if (option === 'DELIVERY' && !address) return 'Please set your delivery address';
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
