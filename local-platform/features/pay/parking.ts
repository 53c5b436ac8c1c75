/*
 * Serves the car parks and their tickets, and lets a user pay for a ticket. The seed puts four
 * tickets per car park into the platform state. A lookup finds one of them by car park and number
 * and, if it is unpaid, saves a quote for the checkout. The quote's onPaid changes that same
 * ticket object, so later lookups see it as paid.
 */
import type { ParkingLocation, ParkingTicket } from '#/features/pay/records';
import type { Feature } from '../../platform';
import { wallClock } from '../../wallClock';
import { saveQuote } from '../checkout/checkout';

/**
 * The ticket number stands beside the fields that the application knows from the ticket data,
 * because the lookup needs it as a key.
 */
type Ticket = ParkingTicket['data'] & { ticket_number: string };

declare module '../../platform' {
  interface PlatformState {
    parkingTickets: Ticket[];
  }
}

const locations: ParkingLocation[] = [
  ['Kalahari Mall', 'shops-mall'],
  ['Old Railway Station', 'shops-station'],
  ['Harbour Promenade', 'places-harbour'],
  ['Hosea Kutako International Airport, Long Stay', 'places-airport'],
  ['Independence Avenue', 'shops-avenue'],
  ['University Main Gate', 'people-students'],
].map(([name = '', image_name], index) => ({
  id: index + 1,
  name,
  image_name,
  locationGuid: `7c1e9a40-0000-4000-8000-${String(index + 1).padStart(12, '0')}`,
}));

const HOUR = 3_600_000;
/**
 * The amount is fixed when the tickets are made and does not grow while the platform runs: three
 * hours give the text 19.50.
 */
const PRICE_PER_HOUR = 6.5;

/** Cars that came in one, two, three ... hours ago; the last one at each place has paid. */
const ticketsAt = ({ id, locationGuid }: ParkingLocation): Ticket[] =>
  [1, 2, 3, 4].map(hours => ({
    ticket_number: `${id}0047${hours}`,
    entry_date_time: wallClock(Date.now() - hours * HOUR),
    amount: (hours * PRICE_PER_HOUR).toFixed(2),
    paid: hours === 4,
    location_guid: locationGuid,
  }));

export const parking: Feature = platform => {
  // Entry times count back from the moment this function runs, not from the import. Six places
  // with four tickets make 24. Number 100471 is the ticket of place 1 that came in one hour ago;
  // numbers stay distinct while place ids and hours have one digit.
  platform.seed('parkingTickets', () => locations.flatMap(ticketsAt));

  platform.get('/api/parking/list', request => {
    request.number('app_id');
    return { data: locations };
  });

  platform.get('/api/parking/ticket/:guid', request => {
    const { state } = platform;
    const { guid } = request.params;
    const number = request.text('id');
    // Both parts must match, so a ticket of one car park is not found at another, which
    // pay.test.ts checks.
    const ticket = state.parkingTickets.find(
      ({ location_guid, ticket_number }) => location_guid === guid && ticket_number === number,
    );
    if (!ticket) return { success: false, message: 'There is no such ticket at this car park.' };
    // A paid ticket is still shown, but with an empty checkout and without a new quote.
    if (ticket.paid) return { data: ticket, checkout: [] };
    const place = locations.find(({ locationGuid }) => locationGuid === guid);
    const checkout = saveQuote(state, request.user, {
      product: { type: 'parking', location_id: guid, ticket_id: number },
      rows: [
        {
          type: 'ITEM',
          name: 'Parking',
          desc: place?.name,
          amount: ticket.amount,
          image_name: place?.image_name ?? '',
        },
      ],
      // Runs on the ticket found by this request. It is the object held in the state, not a copy,
      // so setting paid here is enough for the next lookup to take the branch for paid tickets.
      onPaid() {
        ticket.paid = true;
        return { message: 'Have a good drive!' };
      },
    });
    return { data: ticket, checkout };
  });
};
