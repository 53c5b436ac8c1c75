/*
 * Updates the personal details, picture and medical aid of the signed-in user. Personal details
 * and the picture are written straight to the account object, while medical aid has its own map in
 * the platform state. The account also carries the provider's name and the member number, which
 * the medical-aid route copies there on each update.
 */
import type { Account } from '#/core/platform/records';
import type { MedicalAidProvider } from '#/features/accounts/records';
import { demoUsers } from '../../demoUsers';
import type { Feature } from '../../platform';
import { requireOwnId } from '../../request';
import { address, refuse } from '../../responses';
import { newPassword, setPassword } from '../accounts/accounts';
import { placeName } from '../places/places';

/**
 * Serves both as the source of the MedicalAid keys and as the list of fields that the update route
 * reads, so a new detail is added here.
 */
const details = [
  'number',
  'dependent_code',
  'doctor_name',
  'doctor_contact_number',
  'blood_type',
  'allergies',
] as const;

/** All fields are optional, because registration sends only some of them. */
type MedicalAid = { provider?: MedicalAidProvider } & { [Detail in (typeof details)[number]]?: string };

declare module '../../platform' {
  interface PlatformState {
    /** By user id. */
    medicalAid: Map<number, MedicalAid>;
  }
}

/**
 * Ids follow the order, so append new providers at the end. The picture name comes from the name:
 * "Swan Health" gives "cards-swan-health".
 */
const providers: MedicalAidProvider[] = [
  'Bankmed',
  'Namibia Health Plan',
  'Nammed',
  'Renaissance Health',
  'Swan Health',
].map((name, index) => ({
  id: index + 1,
  name,
  image_name: `cards-${name.toLowerCase().replaceAll(' ', '-')}`,
}));

/**
 * Just these text fields are copied from the request; other keys in the body don't reach the
 * account this way.
 */
const texts = ['name', 'last_name', 'email', 'cellphone_country_code', 'cellphone', 'date_of_birth'] as const;

/** Personal details and medical aid of users. */
export const profile: Feature = platform => {
  platform.seed(
    'medicalAid',
    () =>
      new Map([
        [
          demoUsers.selma.id,
          {
            provider: providers[2],
            number: '4711002',
            dependent_code: '01',
            doctor_name: 'Dr. Hilma Iipinge',
            doctor_contact_number: '061223344',
            blood_type: 'O+',
            allergies: 'Penicillin, peanuts',
          },
        ],
      ]),
  );

  platform.post('/api/user/update', request => {
    requireOwnId(request, 'user_id');
    const { user, body } = request;
    // Changes are gathered here and assigned at the end, so a refused place leaves the account
    // untouched.
    const changed: Partial<Account> = {};
    // Missing and empty fields are skipped, so a text can be replaced here but not cleared.
    for (const field of texts) if (body[field]) changed[field] = request.text(field);
    // Any value other than "M" is stored as "F".
    if (body.gender) changed.gender = request.text('gender') === 'M' ? 'M' : 'F';
    if (body.location_id) {
      changed.location_id = request.number('location_id');
      // The name is stored beside the id, and both must change together. The id may belong to a
      // suburb, a town or a country.
      changed.location_name = placeName(changed.location_id);
      if (!changed.location_name) throw refuse(422, 'There is no such place.');
    }
    // Comes after the place check, because the password is set at once and not gathered with the
    // other changes.
    if (body.password) setPassword(platform.state, user, newPassword(request.text('password')));
    return { message: 'Your profile is updated.', data: { user: Object.assign(user, changed) } };
  });

  platform.post('/api/user/image/update', request => {
    requireOwnId(request, 'user_id');
    // The name returned by keepFile, not the submitted text, goes into the account and the
    // address.
    const image_name = platform.keepFile(request.text('image_name'));
    const img_url = address(`/cdn/image/upload/v1/${image_name}`);
    Object.assign(request.user, { image_name, img_url });
    return { message: 'Your picture is updated.', data: { user: { image_name, img_url } } };
  });

  platform.get('/api/public/medical-aid/providers', { auth: false }, () => ({ data: providers }));

  // Users without a record get null instead of an empty object.
  platform.get('/api/user/medical-aid', ({ user }) => ({
    data: platform.state.medicalAid.get(user.id) ?? null,
  }));

  platform.post('/api/user/medical-aid/update', request => {
    const { user, body } = request;
    const provider = providers.find(({ id }) => id === request.number('medical_aid_provider_id'));
    if (!provider) throw refuse(422, 'There is no such medical-aid provider.');
    // Works on a copy of the old record, so details that aren't sent are kept, and the stored
    // record stays unchanged until everything has been read.
    const medicalAid: MedicalAid = { ...platform.state.medicalAid.get(user.id), provider };
    // Tests for undefined, unlike the profile update, so an empty text clears a detail.
    for (const detail of details)
      if (body[detail] !== undefined) medicalAid[detail] = request.text(detail, '');
    platform.state.medicalAid.set(user.id, medicalAid);
    // Keeps the copies on the account in step with the map. Without a number in the record, the
    // account's member number becomes undefined.
    Object.assign(user, {
      medical_aid: provider.name,
      medical_aid_member_number: medicalAid.number,
    });
    return { message: 'Your medical aid is updated.', data: medicalAid };
  });
};
