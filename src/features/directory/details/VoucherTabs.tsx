import { VoucherKind } from '#/features/wallet';
import { Offers, useContacts } from '#/features/wallet/widgets';
import type { TabProps } from './tab';

export const GrabTab = ({ business }: TabProps) => (
  <Offers businessId={business.id} kind={VoucherKind.grab} contacts={nobody} empty="No voucher found" />
);

/** To whom a voucher is given is chosen among the contacts: here alone the user is asked for them. */
export const GiftTab = ({ business }: TabProps) => (
  <Offers
    businessId={business.id}
    kind={VoucherKind.gift}
    contacts={useContacts()}
    empty="No voucher found"
  />
);

const nobody: ReturnType<typeof useContacts> = [];
