import { type GestureResponderEvent, Platform, type TextProps } from 'react-native';
import { openUrl } from '#/core/navigation/links';
import { Text } from './Text';
import { Colors } from './theme';

const ADDRESS = /(https?:\/\/\S+)/i;

interface Props extends Omit<TextProps, 'children'> {
  text: string;
  /** By default the system opens the address. */
  onLink?: (url: string) => void;
}

/** A text whose web addresses can be opened. */
export function LinkedText({ text, onLink, ...props }: Props) {
  const pieces = text.split(ADDRESS);
  return (
    <Text {...props}>
      {pieces.map((piece, index) =>
        // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text never change their order
        index % 2 ? <Link key={index} url={piece} onLink={onLink} /> : piece,
      )}
    </Text>
  );
}

/** In browsers a real link: it can be reached by keyboard, copied and opened in another tab. */
const target = (url: string) =>
  Platform.OS === 'web'
    ? { href: url, hrefAttrs: { target: '_blank', rel: 'noopener noreferrer' } }
    : { onPress: () => openUrl(url) };

function Link({ url, onLink }: { url: string; onLink?: (url: string) => void }) {
  const open = (event: GestureResponderEvent) => {
    event.preventDefault();
    onLink?.(url);
  };
  return (
    <Text
      role="link"
      {...target(url)}
      {...(onLink && { onPress: open })}
      style={{ color: Colors.PRIMARY_COLOR, textDecorationLine: 'underline' }}
    >
      {url}
    </Text>
  );
}
