import { useState } from 'react';
import { useDispatch } from '#/core/data/store';
import type { LoadView } from '#/core/data/useLoad';
import { readAmount } from '#/core/formats/money';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import { withBid } from '../listing';
import type { MarketplaceListing } from '../records';
import { addBid, rereadListing } from '../requests/listings';

type Listing = MarketplaceListing;

const BIDS_UNREAD = "The highest bid couldn't be loaded.";
// The message doesn't say whose bid it is: somebody else may have bid the same amount.
const SEEN = 'The highest bid now has your amount.';
const UNSURE =
  'Something went wrong.\nYour bid may have been placed. Please check the highest bid before you bid again.';

interface Auction {
  id: number;
  record: LoadView<Listing>;
  /** Updates the listing in the list behind its page. */
  onChange: (change: (listing: Listing) => Listing) => void;
  /** The bid was placed. */
  onPlaced: () => void;
}

/** Places bids on a listing and keeps its highest bid up to date. `hint` informs the user before a bid. */
export function useBid({ id, record, onChange, onPlaced }: Auction) {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const price = usePrice();
  const highest = record.data?.currentBid ?? 0;
  /** A response was lost and the bids couldn't be read since, so the user's bid may have been placed. */
  const [isUnknown, setUnknown] = useState(false);

  /** Reads the highest bid. `own` is the user's new bid, which the response may not include yet. */
  async function readBids(own = 0) {
    const outcome = await dispatch(rereadListing(id, token));
    if (outcome.kind === 'ok') {
      const newest = withBid(own)(outcome.data);
      // A late response may contain an older bid, so the highest bid never goes down.
      record.change(current => withBid(current.currentBid)(newest));
      onChange(withBid(newest.currentBid));
    }
    return outcome;
  }

  /** Updates the highest bid for a user who is about to bid. After a failure the known one stays. */
  async function refresh() {
    const outcome = await readBids();
    if (isUnknown && outcome.kind === 'ok') setUnknown(false);
  }

  async function checkBid(own: number) {
    const newest = await readBids();
    if (newest.kind === 'unauthorized' || newest.kind === 'stale') return;
    const isRead = newest.kind === 'ok';
    setUnknown(!isRead);
    if (isRead && highest < own && newest.data.currentBid === own) {
      onPlaced();
      return notify.alert('Success', SEEN);
    }
    notify.alert('Error', UNSURE);
  }

  const [bid, isBidding] = useSubmit(async (text: string) => {
    const amount = readAmount(text) ?? 0;
    if (isUnknown) return checkBid(amount);
    const sent = { listing_id: id, user_id: account?.id, amount: String(amount) };
    const outcome = await dispatch(addBid(sent, token));
    if (outcome.kind === 'ok') {
      record.change(withBid(amount));
      onChange(withBid(amount));
      await readBids(amount);
      onPlaced();
      notify.alert('Success', outcome.data);
    }
    if (outcome.kind === 'refused') {
      await readBids();
      notify.alert('Error', outcome.message);
    }
    if (outcome.kind === 'failed') await checkBid(amount);
  });

  const known = highest ? `The highest bid is ${price(highest)}.` : 'Nobody has bid yet.';
  return { bid, isBidding, refresh, hint: isUnknown ? BIDS_UNREAD : known };
}
