import type { DownloadProgress } from '#/device/codeUpdates';

const MIB = 1024 * 1024;
const megabytes = (bytes: number) => (bytes / MIB).toFixed(2);

/** "1.00/2.00 MB (50.00%)", or only the percentage when the size is unknown or rounds to 0.00. */
export function describeDownload({ receivedBytes, totalBytes }: DownloadProgress) {
  const received = Number(receivedBytes);
  const total = Number(totalBytes);
  const share = (total > 0 ? (received / total) * 100 : 0).toFixed(2);
  const hasSize = megabytes(total) !== '0.00';
  return {
    text: hasSize ? `${megabytes(received)}/${megabytes(total)} MB (${share}%)` : `${share}%`,
    isComplete: share === '100.00',
  };
}
