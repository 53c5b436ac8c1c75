import Trash from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { IconButton } from '#/components/IconButton';
import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import { links, openOrTell } from '#/core/links';
import { readAmount } from '#/core/money';
import { notify } from '#/core/notify';
import { sameId } from '#/core/read';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { usePrice } from '#/core/usePrice';
import { useSubmit } from '#/core/useSubmit';
import { share } from '#/device/share';
import { bidProblem, priceOf, withBid } from '../listing';
import type { ListingItem, MarketplaceListing } from '../records';
import { addBid, buyProduct, getListingDetail, lookAtListing } from '../requests/listings';
import { deleteListing } from '../slices/marketPlace';
import { AmountCard } from './AmountCard';
import { ListingFooter } from './ListingFooter';
import { ListingInfo } from './ListingInfo';
import { TicketsCard } from './TicketsCard';
import { PURCHASE, useListingFee, usePurchase } from './usePurchase';

type Listing = MarketplaceListing;

const BIDS_UNREAD = "The highest bid couldn't be read.";

interface Props {
  item: ListingItem;
  /** To whom the fee of a listing is paid. */
  businessId: number | string;
  /** For what the list shows of it as well. */
  onChange: (change: (listing: Listing) => Listing) => void;
  onChat: (listing: Listing) => void;
  onDeleted: () => void;
  onClose: () => void;
}

/** A listing, with all that can be done with it. */
export function ListingPage({ item, businessId, onChange, onChat, onDeleted, onClose }: Props) {
  const dispatch = useDispatch();
  const { account, business, token } = useApp();
  const record = useLoad(() => dispatch(getListingDetail(item.id, token)), item.id);
  const [box, setBox] = useState<'bid' | 'tickets' | null>(null);
  const [buy, isBuying] = usePurchase();
  const [payFee, isPayingFee] = useListingFee();
  const closeBox = () => setBox(null);
  const listing = record.data;

  /** A bid may stand, and the highest one couldn't be read since. */
  const [isBidUnknown, setBidUnknown] = useState(false);

  /** Others may have bid meanwhile. `own` is what the user has bid. */
  async function readBids(own = 0) {
    const outcome = await dispatch(lookAtListing(item.id, token));
    if (outcome.kind === 'ok') {
      const newest = withBid(own)(outcome.data);
      record.change(() => newest);
      onChange(withBid(newest.currentBid));
    }
    return outcome;
  }

  async function lookAtBids(own: number) {
    const before = listing?.currentBid ?? 0;
    const newest = await readBids();
    if (newest.kind === 'unauthorized' || newest.kind === 'stale') return;
    const isRead = newest.kind === 'ok';
    setBidUnknown(!isRead);
    if (isRead && before < own && newest.data.currentBid === own) {
      closeBox();
      return notify.alert('Success', 'Your bid is the highest one, although the answer got lost.');
    }
    const advice = isRead ? 'Look at the highest bid before you try again.' : BIDS_UNREAD;
    notify.alert('Error', `No answer came, but your bid may stand. ${advice}`);
  }

  const [bid, isBidding] = useSubmit(async (text: string) => {
    const amount = readAmount(text) ?? 0;
    if (isBidUnknown) return lookAtBids(amount);
    const sent = { listing_id: item.id, user_id: account?.id, amount: String(amount) };
    const outcome = await dispatch(addBid(sent, token));
    if (outcome.kind === 'ok') {
      record.change(withBid(amount));
      onChange(withBid(amount));
      await readBids(amount);
      closeBox();
      notify.alert('Success', outcome.data);
    }
    if (outcome.kind === 'refused') {
      await readBids();
      notify.alert('Error', outcome.message);
    }
    if (outcome.kind === 'failed') await lookAtBids(amount);
  });

  const [remove, isRemoving] = useSubmit(async () => {
    if (!(await notify.confirm('Delete', 'Are you sure?', 'Yes'))) return;
    const outcome = await dispatch(deleteListing(item.id, token));
    if (outcome.kind === 'ok') {
      notify.toast('Listing successfully deleted');
      onDeleted();
    }
  });

  /** Checkout covers the list then, not the page of what has been bought. */
  const closeIfPriced = (kind?: string) => {
    if (kind === 'ok') onClose();
  };

  const actionsOn = (shown: Listing) => ({
    onPayFee: async () => closeIfPriced(await payFee(shown.id, businessId)),
    onCall: () => openOrTell(links.call(shown.phone), `Please call ${shown.phone}.`),
    onChat: () => onChat(shown),
    onTickets: () => setBox('tickets'),
    onProduct: async () =>
      closeIfPriced(await buy(buyProduct(token, shown.id, business.id, priceOf(shown)), PURCHASE)),
    onBid: () => setBox('bid'),
    onShare: () => {
      onClose();
      share({ url: shown.shareLink, message: shown.description, title: shown.name });
    },
  });

  const price = usePrice();
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title={item.data.typeGroupName === 'RAFFLE' ? 'Raffle Sale' : 'The Marketplace'}
      label={item.data.name}
      action={
        listing &&
        sameId(listing.posterId, account?.id) && <IconButton icon={Trash} label="Delete" onPress={remove} />
      }
      footer={listing && <ListingFooter listing={listing} {...actionsOn(listing)} />}
      isBusy={isRemoving || isPayingFee || isBuying}
    >
      <Loaded record={record}>{shown => <ListingInfo listing={shown} />}</Loaded>
      {listing && box === 'bid' && (
        <AmountCard
          title="Place your bid"
          label="YOUR BID"
          hint={
            (isBidUnknown && BIDS_UNREAD) ||
            (listing.currentBid ? `The highest bid is ${price(listing.currentBid)}.` : 'Nobody has bid yet.')
          }
          check={text => bidProblem(text, listing)}
          confirm="PLACE BID"
          isBusy={isBidding}
          onConfirm={async text => {
            await bid(text);
            return false;
          }}
          onClose={closeBox}
        />
      )}
      {listing && box === 'tickets' && (
        <TicketsCard listing={listing} onPriced={onClose} onClose={closeBox} />
      )}
    </ModalScreen>
  );
}
