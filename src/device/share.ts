import { Platform, Share, type ShareContent } from 'react-native';

export interface Shared {
  title?: string;
  message?: string;
  url?: string;
}

/** Opens the system's share sheet. Whether the user shares or not makes no difference. */
export function share({ title, message, url }: Shared): void {
  // Android's share sheet ignores `url`, so the address becomes part of the text.
  const text = Platform.OS === 'ios' ? message : [message, url].filter(Boolean).join('\n');
  // On iPhones an empty text would be shared beside a file. But without text and address no sheet opens at all.
  const content = { title, ...((text || !url) && { message: text ?? '' }), ...(url && { url }) };
  Share.share(content as ShareContent).catch(() => {});
}
