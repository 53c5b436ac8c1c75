import { Linking } from 'react-native';

const encode = encodeURIComponent;

/** Schemes that run code or reach into the device, wherever the address came from. */
const forbidden = /^\s*(javascript|data|file|intent|content|blob|vbscript):/i;

export function isWebAddress(url: string): boolean {
  try {
    return ['http:', 'https:'].includes(new URL(url).protocol);
  } catch {
    return false;
  }
}

export const links = {
  call: (number: string) => `tel:${encode(number)}`,
  sms: (number: string, body: string) => `sms:${encode(number)}?body=${encode(body)}`,
  mail: (address: string, subject = '') =>
    `mailto:${encode(address)}${subject && `?subject=${encode(subject)}`}`,
};

/** Asks the system to open a link. A device that can't is no reason to disturb the user. */
export function openUrl(url: string): void {
  if (!forbidden.test(url)) Linking.openURL(url).catch(() => {});
}
