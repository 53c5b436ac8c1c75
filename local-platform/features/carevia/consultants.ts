/*
 * Serves the consultant side of the telehealth service: the catalogue of specialties, the lists
 * patients browse, the free times of a day, and the record a consultant edits. The lists start
 * from the consultants that `isListed` lets through and go out through `describeConsultant`. The
 * editing routes go through `ownRecord` instead, so they also reach a record that is still waiting
 * for approval. Changes are made in place on the records in `platform.state.carevia`, which the
 * booking code reads too.
 */
import { readWeek } from '#/features/carevia/weeklySchedule';
import type { Feature } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { address, paginate, refuse } from '../../responses';
import { type Consultant, type Member, specialties } from './members';
import { consultantOf, describeConsultant, isListed, memberOfToken, slotsOn } from './state';

const auth = { auth: memberOfToken };

/** How many milliseconds a new consultant waits for approval. */
const REVIEW = 3000;

/**
 * An infinite `verified` keeps `isListed` false until the details are saved for the first time, so
 * a blank record doesn't show up in the lists.
 */
const newConsultant = (user: Member): Consultant => ({
  user,
  license_number: '',
  date_of_birth: '',
  price: 0,
  designation: '',
  hospital: '',
  about: '',
  specialties: [],
  signature: '',
  schedules: '',
  verified: Number.POSITIVE_INFINITY,
});

/**
 * This is the consultant's own view of the record. A price of 0 means not set yet and becomes an
 * empty text, and the specialty ids are replaced by their catalogue entries.
 */
const describe = (consultant: Consultant) => {
  const { user, verified, price, ...detail } = consultant;
  return {
    ...detail,
    price: price ? price.toFixed(2) : '',
    specialties: specialties.filter(({ id }) => detail.specialties.includes(id)),
    is_verified: isListed(consultant),
  };
};

export const consultants: Feature = platform => {
  const listed = () => platform.state.carevia.consultants.filter(isListed);
  const pageOf = (request: PlatformRequest<Member>, rows: Consultant[]) => ({
    data: paginate(rows.map(describeConsultant), request, 6),
  });

  /** The signed-in consultant's record. It is created on first use. */
  function ownRecord(request: PlatformRequest<Member>): Consultant {
    requireOwnId(request, 'uid');
    if (request.user.type !== 'doctor') throw refuse(403, 'Only consultants have such a record.');
    const { consultants } = platform.state.carevia;
    // Compares the member objects themselves, not their ids. This works because `members` and the
    // consultant records share the same objects, so neither side may replace them by copies.
    const known = consultants.find(({ user }) => user === request.user);
    if (known) return known;
    const record = newConsultant(request.user);
    consultants.push(record);
    return record;
  }

  platform.get('/carevia/api/5/specialties', auth, () => ({ data: specialties }));
  platform.get('/carevia/api/specialties/input', auth, () => ({
    data: specialties.map(({ id, title }) => ({ label: title, value: id })),
  }));

  platform.get('/carevia/api/5/doctors/featured', auth, () => ({
    data: listed().slice(0, 5).map(describeConsultant),
  }));
  platform.get('/carevia/api/5/doctors', auth, request => pageOf(request, listed()));
  platform.get('/carevia/api/doctors/specialty/:id', auth, request => {
    const id = request.number('id');
    return pageOf(
      request,
      listed().filter(consultant => consultant.specialties.includes(id)),
    );
  });
  // The names and the designation are joined before the search, so a text may run across them:
  // "karel brand spec" finds Karel Brand, Specialist in nutrition.
  platform.get('/carevia/api/doctors/search/:text', auth, request => {
    const text = request.text('text').toLowerCase();
    return pageOf(
      request,
      listed().filter(({ user, designation }) =>
        `${user.first_name} ${user.last_name} ${designation}`.toLowerCase().includes(text),
      ),
    );
  });

  platform.get('/carevia/api/doctors/schedule/:uid', auth, request => {
    const { carevia } = platform.state;
    return { data: slotsOn(carevia, consultantOf(carevia, request.number('uid')), request.text('date')) };
  });

  platform.get('/carevia/api/doctors/:uid', auth, request => ({ data: describe(ownRecord(request)) }));

  platform.put('/carevia/api/doctors/:uid', auth, request => {
    const record = ownRecord(request);
    const chosen = request.body.specialties;
    // Ids may arrive as texts or numbers, so "2" counts as 2. They are stored as numbers below,
    // because the filter by specialty compares them strictly.
    const isKnown = (id: unknown) => specialties.some(specialty => specialty.id === Number(id));
    if (!Array.isArray(chosen) || !chosen.length || !chosen.every(isKnown)) {
      throw refuse(422, 'Please choose your specialties.');
    }
    const price = request.number('price');
    if (price <= 0) throw refuse(422, 'The price must be more than nothing.');
    const signature = request.text('signature', '');
    // The arguments are evaluated before anything is assigned, so a field that is refused leaves
    // the record as it was. `Math.min` starts the wait at the first save only: infinity becomes
    // now plus 3000 ms, and later saves keep that earlier time.
    Object.assign(record, {
      license_number: request.text('license_number', ''),
      date_of_birth: request.text('date_of_birth'),
      price,
      designation: request.text('designation'),
      about: request.text('about', ''),
      hospital: request.text('hospital', ''),
      specialties: chosen.map(Number),
      verified: Math.min(record.verified, Date.now() + REVIEW),
    });
    // Without a new signature the old one stays.
    if (signature) {
      const url = address(`/cdn/image/upload/v1/${platform.keepFile(signature)}`);
      record.signature = JSON.stringify({ name: 'signature.png', url });
    }
    return { message: 'Your details are saved.' };
  });

  platform.put('/carevia/api/doctors/:uid/edit_schedule', auth, request => {
    const record = ownRecord(request);
    const schedules = request.text('schedules');
    try {
      // Called just to see whether it throws. The text itself is stored, and `slotsOn` reads it
      // again for each request.
      readWeek(schedules);
    } catch {
      throw refuse(422, 'This week cannot be read.');
    }
    record.schedules = schedules;
    return { message: 'Your schedule is saved.' };
  });
};
