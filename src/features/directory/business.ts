import { links, openUrlOrAlert } from '#/core/navigation/links';
import type { BusinessTag, DirectoryBusiness } from './records';

export const tagText = (tags: BusinessTag[]): string =>
  tags.flatMap(({ tag_name }) => tag_name || []).join(', ') || 'No tags';

export const numberOfBusiness = ({ primary_contact_number }: DirectoryBusiness): string =>
  String(primary_contact_number?.value ?? '').trim();

export const call = (number: string): Promise<void> => openUrlOrAlert(links.call(number));
