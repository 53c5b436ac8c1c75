/// <reference types="expo/types/metro-require" />
import { RemoteImage } from '../media/RemoteImage';

/** Every flag of the package, under "./<code>.svg". */
const pictures = require.context('../../../node_modules/flag-icons/flags/1x1', false, /\/[a-z-]+\.svg$/);
const names = new Set(pictures.keys());

/** Islands whose flag files have the code of their territory. */
const moved: Record<string, string> = { ac: 'sh-ac', ta: 'sh-ta' };

export default function OtherFlag({ code }: { code: string }) {
  const name = `./${moved[code] ?? code}.svg`;
  return names.has(name) ? <RemoteImage source={pictures(name)} /> : null;
}
