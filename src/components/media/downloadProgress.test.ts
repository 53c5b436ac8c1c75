import { expect, test } from 'vitest';
import { describeDownload } from './downloadProgress';

const MIB = 1024 * 1024;

test.each([
  [MIB, 2 * MIB, '1.00/2.00 MB (50.00%)', false],
  [String(MIB), String(2 * MIB), '1.00/2.00 MB (50.00%)', false],
  [99_994, 100_000, '0.10/0.10 MB (99.99%)', false],
  [99_996, 100_000, '0.10/0.10 MB (100.00%)', true],
  [0, 0, '0.00%', false],
  [0.25, 1, '25.00%', false],
])('%s of %s bytes are shown as "%s"', (receivedBytes, totalBytes, text, isComplete) => {
  expect(describeDownload({ receivedBytes, totalBytes })).toEqual({ text, isComplete });
});
