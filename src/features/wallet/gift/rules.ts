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

/**
 * Whether the number can get a voucher: otherwise it would be paid, but lost. What a mobile number looks like is only
 * certain in Namibia and Mauritius.
 */
export function canReceive({ cellphone }: Gift): boolean {
  const number = cellphone.replace(/[^\d+]/g, '');
  const isCertain = /^((\+|00)?(264|230)|0?[68]|5)/.test(number);
  if (isCertain) return /^(((\+|00)?264)?0?[68]\d{8}|((\+|00)?230)?[57]\d{7})$/.test(number);
  // In the countries nearby, numbers with a leading zero have ten digits.
  const hasZero = /^0[1-9]/.test(number);
  return number.length >= (hasZero ? 10 : 8);
}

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
