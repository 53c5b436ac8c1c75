import { icons } from '#/components/artwork/icons';
import { useApp } from '#/core/user/appContext';
import { priceOf, quantityProblem, ticketsOf } from '../listing';
import type { MarketplaceListing } from '../records';
import { buyTickets } from '../requests/listings';
import { AmountCard } from './AmountCard';
import { PURCHASE, usePurchase } from './usePurchase';

interface Props {
  listing: MarketplaceListing;
  /** Gets the outcome of the price request. With "ok", checkout is open. */
  onEnded: (kind?: string) => void;
  onClose: () => void;
}

/** Asks for the number of raffle tickets. Closing the card buys none. */
export function TicketsCard({ listing, onEnded, onClose }: Props) {
  const { business, token } = useApp();
  const [buy, isBuying] = usePurchase();
  const submit = async (text: string) => {
    const quantity = Number(text);
    const quote = buyTickets(token, listing.id, business.id, priceOf(listing), quantity);
    const outcomeKind = await buy(quote, PURCHASE, quantity);
    onEnded(outcomeKind);
    return outcomeKind === 'refused';
  };
  return (
    <AmountCard
      title="Input Quantity"
      label="TICKETS"
      icon={icons.raffle}
      hint={ticketsOf(listing)?.left ?? ''}
      check={quantityProblem}
      confirm="DONE"
      isBusy={isBuying}
      onConfirm={submit}
      onClose={onClose}
    />
  );
}
