import { Linking, Platform } from 'react-native';
import { localPlatform } from './localPlatform';
import { ERROR_MESSAGE, notify } from './notify';

const encode = encodeURIComponent;
const dialable = (number: string) => number.replace(/[^\d+]/g, '');

/** Schemes that run code or reach into the device, wherever the address came from. */
const forbidden = /^(javascript|data|file|intent|content|blob|vbscript):/i;

/** Browsers pass over blanks and control characters, also within a scheme. */
const isForbidden = (url: string) => forbidden.test(url.replace(/[^!-\uffff]/g, ''));

function partOf(url: string, part: 'protocol' | 'host'): string {
  try {
    return new URL(url)[part];
  } catch {
    return '';
  }
}

const protocolOf = (url: string) => partOf(url, 'protocol');

/** As much of a host as a title has room for: its end tells whose it is. */
const TITLE = 30;

/** Whose page it is, for the title of one that has none. */
export function hostOf(url: string): string {
  const host = partOf(url, 'host');
  return host.length > TITLE ? `…${host.slice(1 - TITLE)}` : host;
}

export const isWebAddress = (url: string): boolean => ['http:', 'https:'].includes(protocolOf(url));

/** A page without encryption is shown inside the application only in development: systems refuse it elsewhere. */
export const isShownInside = (url: string): boolean =>
  protocolOf(url) === 'https:' || (localPlatform() !== '' && isWebAddress(url));

export const links = {
  call: (number: string) => `tel:${dialable(number)}`,

  sms: (number: string, body: string) =>
    `sms:${dialable(number)}${Platform.OS === 'ios' ? '&' : '?'}body=${encode(body)}`,

  mail: (address: string, subject = '') =>
    `mailto:${encode(address)}${subject && `?subject=${encode(subject)}`}`,

  /** The phone's map application with a marker at that position; browsers have a page for it. */
  map: (latitude: number | string, longitude: number | string) => {
    const position = `${encode(latitude)},${encode(longitude)}`;
    if (Platform.OS === 'web') return `https://www.google.com/maps/search/?api=1&query=${position}`;
    return Platform.OS === 'ios' ? `maps:0,0?q=@${position}` : `geo:0,0?q=${position}`;
  },
};

/** Asks the system to open a link; false when it can't. Browsers take an address without a scheme for one of ours. */
export async function openUrl(url: string): Promise<boolean> {
  if (isForbidden(url) || !/^\s*[a-z][a-z\d+-]*:/i.test(url)) return false;
  return Linking.openURL(url).then(
    () => true,
    () => false,
  );
}

/** The same for who has asked for it: where it can't be opened, an alert says so. */
export async function openOrTell(url: string, otherwise = ERROR_MESSAGE): Promise<void> {
  if (!(await openUrl(url))) notify.alert('Error', otherwise);
}
