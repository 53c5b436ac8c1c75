import { expect, test } from 'vitest';
import { timeLeft } from '#/core/formats/countdown';
import {
  badgeOf,
  bidProblem,
  clockText,
  coverOf,
  factsOf,
  offerOf,
  priceOf,
  quantityProblem,
  ticketsOf,
} from './listing';
import { readItem, readListing } from './requests/readListing';

const listing = (fields: object) => readListing({ id: 7, name: 'Bakkie', ...fields });
const raffle = { typeGroupName: 'RAFFLE', isRaffle: 1, isAuction: '1' };
const auction = { typeGroupName: 'AUCTION', isRaffle: 0, isAuction: 1 };
const property = { typeGroupName: 'PROPERTY' };
const USER = 101;

test.each([
  ['the medium that is marked as cover', [{ name: 'a' }, { name: 'b', default: '1' }], 'b'],
  ['the first medium if none is marked', [{ name: 'a' }, { name: 'b' }], 'a'],
  ['no picture if it has no media', null, undefined],
])('a listing is shown by %s', (_, media, cover) => {
  const typed = media?.map(item => ({ type: 'IMAGE', ...item }));
  expect(coverOf(listing({ media: typed }))).toBe(cover);
});

test('the cover of a video is its first frame', () => {
  expect(coverOf(listing({ media: [{ type: 'VIDEO', name: 'clips/1' }] }))).toMatch(/video.*clips\/1\.jpg$/);
});

test.each([
  [86_400, '1d:'],
  [59, '59s'],
  [3605, '1h:5s'],
  [2 * 86_400 + 13 * 60, '2d:13m:'],
  [0, ''],
  [-5, ''],
])('%i seconds are shown as "%s"', (seconds, text) => {
  expect(clockText(timeLeft(seconds * 1000, 0))).toBe(text);
});

test("an end date without a time zone is read as Windhoek time, whatever the device's time zone", () => {
  expect(listing({ endDate: '2027-01-05 12:00:00' }).endDate).toBe(Date.UTC(2027, 0, 5, 10));
  expect(listing({ endDate: null }).endDate).toBe(0);
});

test.each([
  [raffle, 'RAFFLE SALE'],
  [auction, 'AUCTION'],
  [{ ...property, typeData: { forSale: 1, forRent: 1 } }, 'FOR SALE'],
  [{ ...property, typeData: { forSale: 0, forRent: '1' } }, 'FOR RENT'],
  [property, undefined],
])('%o has the badge %s', (fields, badge) => {
  expect(badgeOf(listing(fields))).toBe(badge);
});

test.each([
  [
    { typeGroupName: 'CAR', typeData: { transmissionType: 'Manual', fuelType: null, yearRegistered: 2019 } },
    'M N/A 2019',
  ],
  [{ ...property, typeData: { bedrooms: 3, garages: 0, bathrooms: '2' } }, '3 0 2'],
  [{ typeGroupName: 'CAR', typeData: [] }, ''],
])('the facts of %o are "%s"', (fields, facts) => {
  expect(
    factsOf(listing(fields))
      .map(([, text]) => text)
      .join(' '),
  ).toBe(facts);
});

test('only raffles show a number of tickets', () => {
  const typeData = { raffleTicketsRemaining: '12', raffleTicketsTotal: 50 };
  expect(ticketsOf(listing({ ...raffle, typeData }))).toEqual({ left: '12/50 Tickets left', sold: '38/50' });
  expect(ticketsOf(listing({ ...auction, typeData }))).toBeUndefined();
});

test.each([
  [{ isPending: 1, chatChannelId: USER }, 'fee'],
  [{ chatChannelId: String(USER) }, 'nothing'],
  [raffle, 'tickets'],
  [auction, 'bid'],
  [{ ...auction, isBusiness: 1 }, 'bid'],
  [{ typeGroupName: 'SHOP', isBusiness: true }, 'product'],
  [{ typeGroupName: 'SHOP', isBusiness: '0' }, 'bid'],
  [{ typeGroupName: 'CAR', isBusiness: 1 }, 'bid'],
  [{ typeGroupName: 'RAFFLE', acceptBuy: 1 }, 'product'],
])('the action for a listing with %o is: %s', (fields, offer) => {
  expect(offerOf(listing({ chatChannelId: 5, ...fields }), USER)).toBe(offer);
});

test.each([
  ['', 'Please enter bid amount'],
  ['1,500', 'Please enter your bid without commas, like 1000'],
  ['1,500.00', 'Please enter your bid without commas, like 1000'],
  ['-5', 'Please enter bid amount'],
  ['0', 'Please enter bid amount'],
  ['1499.99', 'Bid amount must be greater than or equal to minimum bid (1,500.00)'],
  ['1500', ''],
  ['1500,50', ''],
])('the error for a bid of "%s" is "%s"', (text, problem) => {
  expect(bidProblem(text, listing({ minimumBid: '1500' }))).toBe(problem);
  if (text === '-5') expect(bidProblem(text, listing({ minimumBid: null }))).toBe(problem);
});

test.each(['', '0', '1.5', '-3', 'two', '1e2'])(`"%s" isn't accepted as a number of tickets`, text => {
  expect(quantityProblem(text)).toBe('Please enter raffle quantity');
  expect(quantityProblem('3')).toBe('');
});

test('reads ids, prices and flags that are written as texts', () => {
  const item = readItem({
    id: '9',
    data: { retailPrice: '1,250.00', currentBid: '1,300.50', isfavourite: '0' },
  });
  expect(item).toMatchObject({
    id: 9,
    data: { id: 9, currentBid: 1300.5, isfavourite: false, acceptBid: true },
  });
  expect(priceOf(item.data)).toBe(1250);
});
