import type { PhoneContact } from '#/device/contacts';
import type { GrabVoucherResult, OfferVoucher } from '../records';

export const LONGEST_MESSAGE = 300;

export interface Gift {
  /** As typed, or as the phone keeps it. */
  cellphone: string;
  message: string;
}

/** A number of blanks would reach nobody. */
export const isComplete = ({ cellphone, message }: Gift): boolean =>
  cellphone.trim() !== '' && message !== '';

/** Those with a mobile number, by any part of their name. */
export function findContacts(contacts: PhoneContact[], text: string): PhoneContact[] {
  const wanted = text.trim().toLowerCase();
  return contacts.filter(
    ({ name, phoneNumbers }) =>
      name.toLowerCase().includes(wanted) && phoneNumbers.some(({ label }) => label === 'mobile'),
  );
}

/** What checkout is told of a voucher that goes to somebody else. */
export const giftProduct = (
  offer: OfferVoucher,
  [item]: GrabVoucherResult['data'],
  { cellphone, message }: Gift,
) => ({ ...item, voucher_id: offer.id, user_id: null, cellphone: cellphone.trim(), message });
