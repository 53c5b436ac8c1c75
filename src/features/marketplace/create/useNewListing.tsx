import { useRef, useState } from 'react';
import { useReturn } from '#/core/navigation/useReturn';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { isPremiumAccount } from '#/core/user/membership';
import { CreateButton } from '#/features/feed/widgets';
import { useListingFee } from '../listing/usePurchase';
import type { ListingDescription } from './entries';
import { formFor } from './forms';
import { ListingForm } from './ListingForm';

const WAITS_FOR_FEE =
  'Others will see it when you have paid the fee. Open it in the marketplace and tap PAY FOR LISTING.';

const showFeeNotice = () => notify.alert('Your listing is saved', WAITS_FOR_FEE);

interface Place {
  type: number;
  tab: number;
  appId: number;
  businessId: number;
}

/** The button and the form for a new listing. There is no button where the user can't create one. */
export function useNewListing({ type, tab, appId, businessId }: Place) {
  const { account } = useApp();
  const isStillHere = useStillHere();
  const [form, setForm] = useState<ListingDescription | null>(null);
  const [payFee, isPricing] = useListingFee();
  const offered = formFor(type, tab, isPremiumAccount(account));

  /** Whether the user was sent to checkout to pay the fee of a new listing. */
  const isAtCheckout = useRef(false);

  async function askForFee(listing: unknown) {
    const id = Number(listing);
    const ended = id && isStillHere() ? await payFee(id, businessId) : 'left';
    if (ended === 'ok') isAtCheckout.current = true;
    // Without this message, a user who only reads about the failure would create the listing again.
    else if (ended !== 'unauthorized' && ended !== 'stale') showFeeNotice();
  }

  // After a payment, checkout leads to home. A user who returns here hasn't paid, but finds the listing in
  // the list as if everybody saw it.
  useReturn(() => {
    if (isAtCheckout.current) showFeeNotice();
    isAtCheckout.current = false;
  });

  const button = offered && <CreateButton label="Create a listing" onPress={() => setForm(offered)} />;
  const modal = form && (
    <ListingForm
      form={form}
      businessId={businessId}
      appId={appId}
      onUnpaid={askForFee}
      onClose={() => setForm(null)}
    />
  );
  return { button, modal, isPricing };
}
