import ExternalLink from 'lucide-react-native/icons/external-link';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { type ReactNode, useState } from 'react';
import { Platform } from 'react-native';
import { openUrl } from '#/core/links';
import { IconButton } from '../IconButton';

interface PageControls {
  /** The `key` of the `WebPage`: another one loads it again. */
  turn: number;
  /** For both ends of the header above it. */
  again: ReactNode;
  elsewhere: ReactNode;
}

/**
 * Browsers don't tell a page that failed, or forbids to be shown inside another one, from a good one. So the
 * user can always load it again or, where it can stand by itself, open `url` in a tab of its own.
 */
export function usePageControls(url?: string | null): PageControls {
  const [turn, setTurn] = useState(0);
  if (Platform.OS !== 'web') return { turn, again: null, elsewhere: null };
  return {
    turn,
    again: (
      <IconButton size={20} icon={RotateCw} label="Load the page again" onPress={() => setTurn(turn + 1)} />
    ),
    elsewhere: url && (
      <IconButton
        size={20}
        icon={ExternalLink}
        label="Open the page in a new tab"
        onPress={() => openUrl(url)}
      />
    ),
  };
}
