import { defineOperation } from '#/core/data/operation';
import type { Token } from '#/core/platform/api';
import type { Path } from '#/core/platform/path';
import { isOn } from '#/core/platform/read';
import type { ApiResponse } from '#/core/platform/records';
import { upload } from '#/core/platform/upload';
import { appendFile } from '#/device/files';
import type { PickedFile } from '#/device/media';

/** A photo or a video that the user has chosen for a post or a listing. */
export interface PickedMedia {
  /** Generated, because the same file may be picked twice. */
  id: string;
  resource_type: 'image' | 'video';
  /** Missing while the file is being picked and compressed. */
  file?: PickedFile;
}

type Value = string | number;

/** A post or listing as a multipart form: first the fields (one part per value), then the media. */
export interface ListingUploadForm {
  fields: Record<string, Value | Value[]>;
  media: PickedMedia[];
}

export async function partsOf({ fields, media }: ListingUploadForm): Promise<FormData> {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    for (const one of [value].flat()) form.append(name, String(one));
  }
  for (const [index, { file, resource_type }] of media.entries()) {
    if (!file) throw new Error('A file is still being prepared');
    const { uri, type } = file;
    const name = `filename${index}.${resource_type === 'image' ? 'jpg' : 'mp4'}`;
    await appendFile(form, 'media[]', { uri, type, name });
  }
  return form;
}

export const sendListing = defineOperation({
  type: 'SEND_LISTING',
  request: (path: Path, form: FormData, token: Token, onProgress: (part: number) => void) =>
    upload(path, token, form, onProgress),
  // `success` in the body decides, whatever the HTTP status is.
  accept: ({ body }) => isOn(body?.success),
  pick: (body: ApiResponse) => body,
  changes: ['feed'],
  notice: 'none',
});
