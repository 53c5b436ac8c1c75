import { Linking, Platform } from 'react-native';
import { ERROR_MESSAGE, notify } from '../notices/notify';
import { localPlatform } from '../platform/localPlatform';

const encode = encodeURIComponent;
const dialable = (number: string) => number.replace(/[^\d+]/g, '');

/** Schemes that could run code or access the device. Such links are never opened. */
const forbidden = /^(javascript|data|file|intent|content|blob|vbscript):/i;

/** Browsers ignore spaces and control characters in an address, even inside the scheme. */
const isForbidden = (url: string) => forbidden.test(url.replace(/[^!-\uffff]/g, ''));

function partOf(url: string, part: 'protocol' | 'host'): string {
  try {
    return new URL(url)[part];
  } catch {
    return '';
  }
}

const protocolOf = (url: string) => partOf(url, 'protocol');

/** The longest host that fits into a title. A longer one keeps its end, which shows who owns it. */
const TITLE = 30;

/** The host of a page, shown if the page has no title. */
export function hostOf(url: string): string {
  const host = partOf(url, 'host');
  return host.length > TITLE ? `…${host.slice(1 - TITLE)}` : host;
}

export const isWebAddress = (url: string): boolean => ['http:', 'https:'].includes(protocolOf(url));

/** Whether a page can be shown inside the application. Phones refuse http except in development builds. */
export const isShownInside = (url: string): boolean =>
  protocolOf(url) === 'https:' || (localPlatform() !== '' && isWebAddress(url));

export const links = {
  call: (number: string) => `tel:${dialable(number)}`,

  sms: (number: string, body: string) =>
    `sms:${dialable(number)}${Platform.OS === 'ios' ? '&' : '?'}body=${encode(body)}`,

  mail: (address: string, subject = '') =>
    `mailto:${encode(address)}${subject && `?subject=${encode(subject)}`}`,

  /** A link to the phone's map application with a marker; in browsers, to a web page with a map. */
  map: (latitude: number | string, longitude: number | string) => {
    const position = `${encode(latitude)},${encode(longitude)}`;
    if (Platform.OS === 'web') return `https://www.google.com/maps/search/?api=1&query=${position}`;
    return Platform.OS === 'ios' ? `maps:0,0?q=@${position}` : `geo:0,0?q=${position}`;
  },
};

/** Opens a link; false if that fails or its scheme is missing: browsers would look for it on this site. */
export async function openUrl(url: string): Promise<boolean> {
  if (isForbidden(url) || !/^\s*[a-z][a-z\d+-]*:/i.test(url)) return false;
  return Linking.openURL(url).then(
    () => true,
    () => false,
  );
}

/** Opens a link that the user tapped, and shows an alert if that fails. */
export async function openUrlOrAlert(url: string, otherwise = ERROR_MESSAGE): Promise<void> {
  if (!(await openUrl(url))) notify.alert('Error', otherwise);
}
