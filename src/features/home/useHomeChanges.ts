import { useChanges } from '#/core/changes';
import { readBalance } from '#/features/accounts';
import { readNavigation, readProgress } from './loadHome';

/** Keeps up to date what the store holds for home, also while another tab or scene stands in its place. */
export function useHomeChanges(): void {
  useChanges(['balance'], readBalance);
  useChanges(['home', 'membership'], readNavigation);
  useChanges(['loyalty'], readProgress);
}
