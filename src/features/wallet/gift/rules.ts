import type { PhoneContact } from '#/device/contacts';
import type { GrabVoucherResult, OfferVoucher } from '../records';

export const LONGEST_MESSAGE = 300;

export interface Gift {
  /** The phone number as typed, or as stored in the phone's contacts. */
  cellphone: string;
  message: string;
}

/** A phone number that consists only of spaces counts as missing. */
export const isComplete = ({ cellphone, message }: Gift): boolean =>
  cellphone.trim() !== '' && message !== '';

/** Finds contacts by any part of their name, but only those with a mobile number. */
export function findContacts(contacts: PhoneContact[], text: string): PhoneContact[] {
  const wanted = text.trim().toLowerCase();
  return contacts.filter(
    ({ name, phoneNumbers }) =>
      name.toLowerCase().includes(wanted) && phoneNumbers.some(({ label }) => label === 'mobile'),
  );
}

/** The product for checkout when a voucher is bought for somebody else. */
export const giftProduct = (
  offer: OfferVoucher,
  [item]: GrabVoucherResult['data'],
  { cellphone, message }: Gift,
) => ({ ...item, voucher_id: offer.id, user_id: null, cellphone: cellphone.trim(), message });
