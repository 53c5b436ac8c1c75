import { useSyncExternalStore } from 'react';
import type { Dispatch } from '#/core/data/operation';
import { noticeWithAdvice } from '#/core/data/showFailure';
import { restoreDraft } from '#/core/forms/draft';
import { notify } from '#/core/notices/notify';
import { report } from '#/core/notices/report';
import { observable } from '#/core/observable';
import type { Token } from '#/core/platform/api';
import type { Path } from '#/core/platform/path';
import { session } from '#/core/user/session';
import { forgetFile } from '#/device/files';
import { askBeforeLeaving } from '#/device/leaving';
import { type ListingUploadForm, partsOf, sendListing } from '../requests/upload';

/** A running upload. Kept outside all scenes, so that the user can leave the form in the meantime. */
interface Upload {
  id: number;
  /** From 0 to 1. */
  part: number;
}

const none = { uploads: [] as Upload[] };
const running = observable(none);
session.whenEnded(() => running.set(none));

let lastId = 0;

/** All running uploads, the oldest first. */
export const useUploads = (): Upload[] =>
  useSyncExternalStore(running.subscribe, running.get, running.get).uploads;

const showPublishFailure = noticeWithAdvice(
  'Your post or listing may have been published. Please check before you post it again.',
);

interface Publication<Entries> extends ListingUploadForm {
  path: Path;
  /** The key of the form's draft, and the entries that are put back into it after a failure. */
  draft: string;
  entries: Entries;
}

/**
 * Publishes a post or a listing. Resolves with the platform's response. After a failure it tells the user and
 * resolves with undefined. The form closes at once; `PostingBand` shows the progress.
 */
export const publish =
  <Entries extends object>({ path, draft, entries, ...listing }: Publication<Entries>, token: Token) =>
  async (dispatch: Dispatch) => {
    const id = ++lastId;
    const { number } = session;
    const endAsking = askBeforeLeaving();
    running.set({ uploads: [...running.get().uploads, { id, part: 0 }] });
    const follow = (part: number) =>
      running.set({
        uploads: running.get().uploads.map(upload => (upload.id === id ? { id, part } : upload)),
      });
    try {
      const parts = await partsOf(listing);
      const outcome = await dispatch(sendListing(path, parts, token, follow));
      if (outcome.kind === 'ok') {
        for (const { file } of listing.media) if (file) forgetFile(file.uri);
        return outcome.data;
      }
      if (outcome.kind !== 'refused' && outcome.kind !== 'failed') return;
      restoreDraft(draft, entries);
      showPublishFailure(outcome);
    } catch (failure) {
      report(failure, { operation: 'read what is published' });
      if (session.number !== number) return;
      restoreDraft(draft, entries);
      notify.alert(
        'Error',
        "A photo or video can't be opened, so nothing was published. Please remove it and add it again.",
      );
    } finally {
      endAsking();
      running.set({ uploads: running.get().uploads.filter(upload => upload.id !== id) });
    }
  };
