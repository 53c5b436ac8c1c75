/*
 * Builds 80 invented people from short lists of names and trades. Each value depends on the index
 * alone, so other seeds can refer to people by position or id and find the same ones on each
 * start. Several fields are left null at different intervals, which gives many combinations of
 * missing details.
 */
import type { DirectoryContact } from '#/features/inbox';
import { pick } from '../../pick';
import type { Person } from './conversations';

const COUNT = 80;

/**
 * Splits at a comma with the space or line break after it, so "tour guide" stays in one piece.
 */
const listed = (text: string) => text.trim().split(/,\s+/);

const names = listed(`
  Aina, Josef, Priya, Petrus, Kauna, Vikash, Elina, Hendrik, Meriam, Jean-Luc, Ndeshi, Festus, Anjali,
  Rauna, Gideon, Chantal, Simeon, Tuli, Didier, Wilhelmina
`);

const lastNames = listed(`
  Amukoto, Boodhoo, Cloete, Ekandjo, Geingob-Iyambo, Hoëseb, Jugnauth, Kapenda, Labuschagne, Mbango, Ngatjizeko,
  Pillay, Shilongo
`);

const trades = listed(`
  plumber, nurse, baker, driver, teacher, tour guide, electrician, tailor, gardener, photographer, welder
`);

const HOURS = `Weekdays from 8 to 17, on Saturdays until noon. On Sundays only when it can't wait: call first.
Please say where you are and what it is about, and send a photo if you can. You get an answer within an hour,
and an offer before any work begins. Old customers know the way; new ones are welcome too.`;

/**
 * True for the last of each `nth` entries: with 3, for the indexes 2, 5 and 8.
 */
const every = (nth: number, index: number) => index % nth === nth - 1;

/** People of the town who have no account to sign in with. */
export const townspeople: (Person & DirectoryContact)[] = Array.from({ length: COUNT }, (_, index) => {
  // Ids run from 301 to 380.
  const id = 301 + index;
  const name = pick(names, index);
  const trade = pick(trades, index * 3);
  // Last names move one further whenever the first names start over: index 20 asks for 21. A
  // missing description wins over a long one, so index 11, which is due for both, gets null.
  return {
    id,
    name,
    last_name: pick(lastNames, index + Math.floor(index / names.length)),
    image_name: every(7, index) ? null : `people-${name}-${id}`.toLowerCase(),
    description: every(4, index)
      ? null
      : `${trade[0]?.toUpperCase()}${trade.slice(1)}.${every(3, index) ? ` ${HOURS}` : ''}`,
    telephone: every(9, index) ? null : `+264 81 ${5_550_000 + id * 7}`,
  };
});
