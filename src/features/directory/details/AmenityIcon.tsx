import FontAwesome from '@expo/vector-icons/FontAwesome';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { Colors } from '#/components/theme';
import { textOf } from '#/core/read';

type Glyph = keyof typeof FontAwesome.glyphMap;

const isKnown = (name: string): name is Glyph => Object.hasOwn(FontAwesome.glyphMap, name);

/** An icon by its name in the font's own sheet of styles, "fa-wifi". Whatever the font lacks gets a tick. */
export function AmenityIcon({ name }: { name: string }) {
  const glyph = textOf(name).slice(3);
  return isKnown(glyph) ? (
    <FontAwesome name={glyph} size={30} color={Colors.BLACK} />
  ) : (
    <CircleCheck size={30} color={Colors.BLACK} />
  );
}
