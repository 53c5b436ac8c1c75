import Trash from 'lucide-react-native/icons/trash-2';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { IconButton } from '#/components/IconButton';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useSubmit } from '#/core/forms/useSubmit';
import { links, openUrlOrAlert } from '#/core/navigation/links';
import { useShown } from '#/core/navigation/useShown';
import { notify } from '#/core/notices/notify';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { share } from '#/device/share';
import { bidProblem, priceOf } from '../listing';
import type { ListingItem, MarketplaceListing } from '../records';
import { buyProduct, getListingDetail } from '../requests/listings';
import { deleteListing } from '../slices/marketPlace';
import { AmountCard } from './AmountCard';
import { ListingFooter } from './ListingFooter';
import { ListingInfo } from './ListingInfo';
import { TicketsCard } from './TicketsCard';
import { useBid } from './useBid';
import { PURCHASE, useListingFee, usePurchase } from './usePurchase';

type Listing = MarketplaceListing;

interface Props {
  item: ListingItem;
  /** The business that receives the listing fee. */
  businessId: number | string;
  /** Updates the listing in the list behind this page. */
  onChange: (change: (listing: Listing) => Listing) => void;
  onChat: (listing: Listing) => void;
  onDeleted: () => void;
  onClose: () => void;
}

/** A listing with everything that the user can do with it. */
export function ListingPage({ item, businessId, onChange, onChat, onDeleted, onClose }: Props) {
  const dispatch = useDispatch();
  const { account, business, token } = useApp();
  const record = useLoad(() => dispatch(getListingDetail(item.id, token)), item.id);
  const [box, setBox, closeBox] = useShown<'bid' | 'tickets'>();
  const [buy, isBuying] = usePurchase();
  const [payFee, isPayingFee] = useListingFee();
  /** Also reloads the listing: others may have changed the highest bid or the number of tickets. */
  const openBox = (asked: 'bid' | 'tickets') => {
    setBox(asked);
    refresh();
  };
  const { bid, isBidding, refresh, hint } = useBid({ id: item.id, record, onChange, onPlaced: closeBox });
  const listing = record.data;

  const [remove, isRemoving] = useSubmit(async () => {
    if (!(await notify.confirm('Delete', 'Are you sure?', 'Yes'))) return;
    const outcome = await dispatch(deleteListing(item.id, token));
    if (outcome.kind === 'ok') {
      notify.toast('Listing successfully deleted');
      onDeleted();
    }
  });

  /** Closes this page when checkout opens. After a refusal it reloads: the listing may have changed. */
  const follow = (kind?: string) => {
    if (kind === 'ok') onClose();
    if (kind === 'refused') refresh();
  };

  const actionsOn = (shown: Listing) => ({
    onPayFee: async () => follow(await payFee(shown.id, businessId)),
    onCall: () => openUrlOrAlert(links.call(shown.phone), `Please call ${shown.phone}.`),
    onChat: () => onChat(shown),
    onTickets: () => openBox('tickets'),
    onProduct: async () =>
      follow(await buy(buyProduct(token, shown.id, business.id, priceOf(shown)), PURCHASE)),
    onBid: () => openBox('bid'),
    onShare: () => {
      onClose();
      share({ url: shown.shareLink, message: shown.description, title: shown.name });
    },
  });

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
          hint={hint}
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
      {listing && box === 'tickets' && <TicketsCard listing={listing} onEnded={follow} onClose={closeBox} />}
    </ModalScreen>
  );
}
