import { VoucherKind } from '#/features/wallet';
import { Offers, useContacts } from '#/features/wallet/widgets';
import type { TabProps } from './tab';

export const GrabTab = ({ business }: TabProps) => (
  <Offers businessId={business.id} kind={VoucherKind.grab} contacts={nobody} empty="No voucher found" />
);

/** Only this tab asks for the phone's contacts, from which the user chooses a receiver. */
export const GiftTab = ({ business }: TabProps) => (
  <Offers
    businessId={business.id}
    kind={VoucherKind.gift}
    contacts={useContacts()}
    empty="No voucher found"
  />
);

const nobody: ReturnType<typeof useContacts> = [];
