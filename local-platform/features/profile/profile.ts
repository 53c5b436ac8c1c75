import type { Account } from '#/core/records';
import { address, refuse } from '../../answers';
import type { Feature } from '../../platform';
import { own } from '../../request';
import { newPassword, setPassword } from '../accounts/accounts';
import { placeName } from '../places/places';

/** As kept; the number is also a part of the account. */
interface MedicalAid {
  medical_aid_provider_id: number;
  number: string;
}

declare module '../../platform' {
  interface PlatformState {
    /** By user id. */
    medicalAid: Map<number, MedicalAid>;
  }
}

const providers = ['Bankmed', 'Namibia Health Plan', 'Nammed', 'Renaissance Health', 'Swan Health'].map(
  (name, index) => ({ id: index + 1, name, image_name: `cards-${name.toLowerCase().replaceAll(' ', '-')}` }),
);

const texts = ['name', 'last_name', 'email', 'cellphone_country_code', 'cellphone', 'date_of_birth'] as const;

/** What users keep about themselves. */
export const profile: Feature = platform => {
  platform.seed('medicalAid', () => new Map());

  platform.post('/api/user/update', request => {
    own(request, 'user_id');
    const { user, body } = request;
    const changed: Partial<Account> = {};
    for (const field of texts) if (body[field]) changed[field] = request.text(field);
    if (body.gender) changed.gender = request.text('gender') === 'M' ? 'M' : 'F';
    if (body.location_id) {
      changed.location_id = request.number('location_id');
      changed.location_name = placeName(changed.location_id);
      if (!changed.location_name) throw refuse(422, 'There is no such place.');
    }
    if (body.password) setPassword(platform.state, user, newPassword(request.text('password')));
    return { message: 'Your profile is updated.', data: { user: Object.assign(user, changed) } };
  });

  platform.post('/api/user/image/update', request => {
    own(request, 'user_id');
    const image_name = platform.keepFile(request.text('image_name'));
    const img_url = address(`/cdn/image/upload/v1/${image_name}`);
    Object.assign(request.user, { image_name, img_url });
    return { message: 'Your picture is updated.', data: { user: { image_name, img_url } } };
  });

  platform.get('/api/public/medical-aid/providers', { auth: false }, () => ({ data: providers }));

  platform.post('/api/user/medical-aid/update', request => {
    const provider = providers.find(({ id }) => id === request.number('medical_aid_provider_id'));
    if (!provider) throw refuse(422, 'There is no such medical-aid provider.');
    const medicalAid = { medical_aid_provider_id: provider.id, number: request.text('number') };
    platform.state.medicalAid.set(request.user.id, medicalAid);
    Object.assign(request.user, {
      medical_aid: provider.name,
      medical_aid_member_number: medicalAid.number,
    });
    return { message: 'Your medical aid is updated.', data: medicalAid };
  });
};
