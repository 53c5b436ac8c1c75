import { Platform, Share, type ShareContent } from 'react-native';

export interface Shared {
  title?: string;
  message?: string;
  url?: string;
}

/** Opens the system's share sheet. Whether the user shares or not makes no difference. */
export function share({ title, message, url }: Shared): void {
  // Android's sheet takes no address of its own.
  const text = Platform.OS === 'ios' ? message : [message, url].filter(Boolean).join('\n');
  // An iPhone would share an empty text beside a file, but without either of them no sheet opens.
  const content = { title, ...((text || !url) && { message: text ?? '' }), ...(url && { url }) };
  Share.share(content as ShareContent).catch(() => {});
}
