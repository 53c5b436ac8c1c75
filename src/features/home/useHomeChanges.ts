import { useChanges } from '#/core/changes';
import { readBalance } from '#/features/accounts';
import { readNavigation, readProgress } from './loadHome';

/** Keeps the home data in the store up to date, even while another tab or scene covers the home screen. */
export function useHomeChanges(): void {
  useChanges(['balance'], readBalance);
  useChanges(['home', 'membership'], readNavigation);
  useChanges(['loyalty'], readProgress);
}
