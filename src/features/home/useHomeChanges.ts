import { useReloadOnChange } from '#/core/data/changes';
import { readBalance } from '#/features/accounts';
import { readNavigation, readProgress } from './loadHome';

/** Keeps the home data in the store up to date, even while another tab or scene covers the home screen. */
export function useHomeChanges(): void {
  useReloadOnChange(['balance'], readBalance);
  useReloadOnChange(['home', 'membership'], readNavigation);
  useReloadOnChange(['loyalty'], readProgress);
}
