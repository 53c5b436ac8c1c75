import { type WeeklySchedule, writeWeek } from '#/features/carevia/weeklySchedule';
import { demoUsers } from '../../demoUsers';
import { newName } from '../../media';
import { address } from '../../responses';
import { wallClock } from '../../wallClock';

type Role = 'patient' | 'doctor';

/** A user of the telehealth service in one role. An account that uses both roles has two members. */
export interface Member {
  id: number;
  /** Id of the account on the platform. Sample people who never sign in have none. */
  account?: number;
  type: Role;
  first_name: string;
  last_name: string;
  photo: string;
  is_verified: boolean;
  /** The token exists from the start, but nobody receives it before the first sign-in. */
  token: string;
}

export interface Consultant {
  user: Member;
  license_number: string;
  date_of_birth: string;
  price: number;
  designation: string;
  hospital: string;
  about: string;
  specialties: number[];
  signature: string;
  schedules: string;
  /** The time from which patients can find the consultant: new ones have to be approved first. */
  verified: number;
}

export const specialties = [
  'General practice',
  'Paediatrics',
  'Dermatology',
  'Psychology',
  'Nutrition',
  'Physiotherapy',
].map((title, index) => ({ id: index + 1, title }));

/** Specialties with an id up to this one are those of medical doctors. */
const MEDICAL = 3;
export const isMedical = ({ specialties }: Consultant) => specialties.some(id => id <= MEDICAL);

export const DAY = 86_400_000;
export const dayOf = (time: number) => wallClock(time).slice(0, 10);

/** Pictures are stored as JSON text with a name and an address. */
const pictureText = (name: string) =>
  JSON.stringify({ name: `${name}.png`, url: address(`/cdn/image/upload/v1/${name}`) });

export const newMember = (
  id: number,
  type: Role,
  first_name: string,
  last_name: string,
  account?: number,
): Member => ({
  id,
  account,
  type,
  first_name,
  last_name,
  photo: pictureText(`people-${first_name.toLowerCase()}`),
  is_verified: account === undefined,
  token: newName(),
});

const names =
  `Ndapandula Haufiku, Jean-Marc Lagesse, Hileni Shaanika, Karel Brand, Sunita Gopaul, Matheus Iyambo,
Elizabeth van Rooyen-Kandjii, Rajesh Seetohul, Toini Amutenya, Pieter Mouton, Claudine Perrine, Erastus Nghipandulwa,
Lavinia Garises, Yash Ramgoolam, Selma Uushona, Dirk Esterhuizen, Monica Katjivena, Kevin Bissessur, Rosalia Hamutenya`
    .split(/,\s+/)
    .map(name => {
      const [first = '', ...last] = name.split(' ');
      return [first, last.join(' ')] as const;
    });

const slots = ['08:00', '09:30', '11:00', '14:00', '15:30', '17:00'];

/** Open on weekdays and on Saturday mornings, for one year. */
function openWeek(now: number): string {
  const range = { start_date: dayOf(now - DAY), end_date: dayOf(now + 365 * DAY), available: true };
  const closed = { start_date: '', end_date: '', slots: [], available: false };
  const week: WeeklySchedule = Array.from({ length: 7 }, (_, day) => {
    if (day === 0) return closed;
    return { ...range, slots: day === 6 ? slots.slice(0, 3) : slots };
  });
  return writeWeek(week);
}

/**
 * Frieda comes first, because `seedBookings` gives all appointments to the first consultant. Some others are
 * also in general practice, to fill two pages.
 */
export function seedConsultants(now: number): Consultant[] {
  const { frieda } = demoUsers;
  const users = [
    { ...newMember(1001, 'doctor', frieda.name, frieda.last_name, frieda.id), is_verified: true },
    ...names.map(([first, last], index) => newMember(1002 + index, 'doctor', first, last)),
  ];
  return users.map((user, index) => {
    const own = (index % specialties.length) + 1;
    const chosen = index % 2 === 0 && own !== 1 && own <= MEDICAL ? [1, own] : [own];
    const title = specialties[own - 1]?.title ?? '';
    return {
      user,
      license_number: own <= MEDICAL ? `MD ${20_000 + index * 37}` : '',
      date_of_birth: `19${70 + index}-05-14`,
      price: 350 + (index % 5) * 75,
      designation: own === 1 ? 'General practitioner' : `Specialist in ${title.toLowerCase()}`,
      hospital:
        index % 4 === 3
          ? ''
          : (['Katutura Health Centre', 'Clinique du Port', 'Practice at the Park'][index % 3] ?? ''),
      about:
        index % 5 === 4
          ? ''
          : 'Takes time to listen, explains in plain words, and speaks English, Afrikaans and Oshiwambo.',
      specialties: chosen,
      signature: own <= MEDICAL ? pictureText(`signature-${user.last_name}`) : '',
      schedules: openWeek(now),
      verified: 0,
    };
  });
}

const patientNames =
  'Tangeni Hamunyela, Ravi Seegobin, Ndapewa Iipinge, Kauna Shilongo, Festus Mbango, Chantal Pillay';

export function seedPatients(): Member[] {
  const { selma } = demoUsers;
  return [
    { ...newMember(2001, 'patient', selma.name, selma.last_name, selma.id), is_verified: true },
    ...patientNames.split(', ').map((name, index) => {
      const [first = '', last = ''] = name.split(' ');
      return newMember(2002 + index, 'patient', first, last);
    }),
  ];
}
