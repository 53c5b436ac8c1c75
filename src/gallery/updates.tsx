/*
 * A button press mounts the update dialog with `release`, which keeps the members of the real
 * `codeUpdates` except for the check and the download. Those two answer from fixed values and a
 * timer.
 */
import { useState } from 'react';
import { CodeUpdate } from '#/app/CodeUpdate';
import { Button } from '#/components/Button';
import { type CodeUpdates, codeUpdates } from '#/device/codeUpdates';
import { Column, Phone, type Samples } from './Phone';

const MB = 1024 * 1024;
const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** An update that only pretends to download. The restart after it is real. */
const release: CodeUpdates = {
  ...codeUpdates,
  check: async () => ({ isMandatory: false, description: 'Lists are faster.', totalBytes: 12 * MB }),
  synchronise: async ({ totalBytes }, onProgress) => {
    // Both ends count: 0, 3, 6, 9 and 12 MB make five reports, about 2.5 seconds in all. The last
    // one equals the total only because 12 is a multiple of 3.
    for (let receivedBytes = 0; receivedBytes <= totalBytes; receivedBytes += 3 * MB) {
      onProgress({ receivedBytes, totalBytes });
      await pause(500);
    }
    return true;
  },
};

function Offer() {
  const [isOffered, setOffered] = useState(false);
  return (
    <>
      <Column>
        <Button label="OFFER AN UPDATE" onPress={() => setOffered(true)} />
      </Column>
      {isOffered && <CodeUpdate updates={release} />}
    </>
  );
}

export default {
  'Code update': (
    <Phone>
      <Offer />
    </Phone>
  ),
} satisfies Samples;
