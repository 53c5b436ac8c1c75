import { links, openUrl } from '#/core/links';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import type { BusinessTag, DirectoryBusiness } from './records';

export const tagText = (tags: BusinessTag[]): string =>
  tags.map(({ tag_name }) => tag_name).join(', ') || 'No tags';

export const numberOfBusiness = ({ primary_contact_number }: DirectoryBusiness): string =>
  String(primary_contact_number?.value ?? '').trim();

export async function call(number: string): Promise<void> {
  if (!(await openUrl(links.call(number)))) notify.alert('Error', ERROR_MESSAGE);
}
