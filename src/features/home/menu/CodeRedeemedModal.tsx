import { NoticeCard } from '#/components/dialogs/NoticeCard';
import type { ApiResponse } from '#/core/platform/records';

/** Shows the platform's message about a redeemed code. */
export function CodeRedeemedModal({ response, onClose }: { response: ApiResponse; onClose: () => void }) {
  return <NoticeCard visible onClose={onClose} message={response.message} />;
}
