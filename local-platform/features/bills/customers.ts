/*
 * Holds fixed customer records for electricity and water meters and for viewing accounts. They
 * cover different shapes on purpose of display and lookup: very long names, one person with both
 * kinds of meter, and viewers with three, one or no accounts.
 */
import type { DstvAccount, ElectricityAccount } from '#/features/bills/records';

export interface Meter extends ElectricityAccount {
  measures: 'Electricity' | 'Water';
}

export const meters: Meter[] = [
  { meter: '04012345678', name: 'Selma Nangolo', measures: 'Electricity' },
  { meter: '04023456789', name: 'Johannes Shikongo', measures: 'Electricity' },
  {
    meter: '04034567890',
    name: 'Katutura Community Hall and Early Childhood Development Centre',
    measures: 'Electricity',
  },
  { meter: '20330011', name: 'Selma Nangolo', measures: 'Water' },
  { meter: '20330022', name: 'Frieda van der Merwe', measures: 'Water' },
  {
    meter: '20330033',
    name: 'Green Mountain Body Corporate, Block C, Ground Floor and Gardens',
    measures: 'Water',
  },
];

export interface Viewer extends DstvAccount {
  smartcardno: string;
}

/**
 * Fills in what the entries share. currentAmount starts equal to amount, the picture name comes
 * from the number ('1041' gives 'cards-1041'), and the status is 'Open' unless a fifth argument
 * says otherwise, as for '1043'.
 */
const product = (
  number: string,
  cart_name: string,
  description: string,
  amount: number,
  status = 'Open',
) => ({
  number,
  cart_name,
  description,
  amount,
  currentAmount: amount,
  status,
  image_name: `cards-${number}`,
});

export const viewers: Viewer[] = [
  {
    name: 'Selma Nangolo',
    customerno: '4021557',
    smartcardno: '70223344556',
    accounts: [
      product('1041', 'Compact', 'Compact & Sports', 459),
      product('1042', 'Second decoder in the guest house behind the garden', 'Extra View', 110),
      product('1043', 'Premium', 'Premium', 929, 'Suspended'),
    ],
  },
  { name: 'Johannes Shikongo', customerno: '4021668', smartcardno: '70223344667', accounts: [] },
  {
    name: 'Frieda van der Merwe',
    customerno: '4021779',
    smartcardno: '70223344778',
    accounts: [product('2041', 'Family', 'Family', 299)],
  },
];
