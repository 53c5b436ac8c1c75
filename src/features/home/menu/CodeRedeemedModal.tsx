import { NoticeCard } from '#/components/dialogs/NoticeCard';
import type { ApiResponse } from '#/core/records';

/** What the platform says to a code that was redeemed. */
export function CodeRedeemedModal({ answer, onClose }: { answer: ApiResponse; onClose: () => void }) {
  return <NoticeCard visible onClose={onClose} message={answer.message} />;
}
