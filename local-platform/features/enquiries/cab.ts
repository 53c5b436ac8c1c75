import type { CabPickupRequest } from '#/features/enquiries/records';
import type { Feature } from '../../platform';
import { refuse } from '../../responses';

declare module '../../platform' {
  interface PlatformState {
    /** Newest first. */
    cabs: (CabPickupRequest & { user_id: number })[];
  }
}

export const cab: Feature = platform => {
  platform.seed('cabs', () => []);

  platform.post('/api/app/cab/pickup', request => {
    for (const field of ['source', 'destination']) request.text(field);
    for (const field of ['app_id', 'pickup_latitude', 'pickup_longitude']) request.number(field);
    const ordered = request.body as unknown as CabPickupRequest;
    if (ordered.source === ordered.destination) throw refuse(422, 'You are there already.');
    platform.state.cabs.unshift({ ...ordered, user_id: request.user.id });
    return { data: { id: platform.state.cabs.length }, message: 'Your cab is on its way.' };
  });
};
