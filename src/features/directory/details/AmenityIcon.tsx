import FontAwesome from '@expo/vector-icons/FontAwesome';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { Colors } from '#/components/theme';
import { textOf } from '#/core/platform/read';

type Glyph = keyof typeof FontAwesome.glyphMap;

const isKnown = (name: string): name is Glyph => Object.hasOwn(FontAwesome.glyphMap, name);

/** The icon for a CSS class of FontAwesome, such as "fa-wifi". If the font has no such icon, a tick shows. */
export function AmenityIcon({ name }: { name: string }) {
  const glyph = textOf(name).slice(3);
  return isKnown(glyph) ? (
    <FontAwesome name={glyph} size={30} color={Colors.BLACK} />
  ) : (
    <CircleCheck size={30} color={Colors.BLACK} />
  );
}
