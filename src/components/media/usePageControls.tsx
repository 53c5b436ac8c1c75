import ExternalLink from 'lucide-react-native/icons/external-link';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { type ReactNode, useState } from 'react';
import { Platform } from 'react-native';
import { openUrl } from '#/core/navigation/links';
import { IconButton } from '../IconButton';

interface PageControls {
  /** The `key` for the `WebPage`. It changes when the user reloads the page. */
  turn: number;
  /** Two buttons for the header above the page: reload, and open in a new tab. */
  reloadButton: ReactNode;
  openButton: ReactNode;
}

/**
 * Browsers don't report whether a page in a frame has failed or forbids embedding. So the user can always reload it
 * or, if the page works on its own, open `url` in a new tab.
 */
export function usePageControls(url?: string | null): PageControls {
  const [turn, setTurn] = useState(0);
  if (Platform.OS !== 'web') return { turn, reloadButton: null, openButton: null };
  return {
    turn,
    reloadButton: (
      <IconButton size={20} icon={RotateCw} label="Load the page again" onPress={() => setTurn(turn + 1)} />
    ),
    openButton: url && (
      <IconButton
        size={20}
        icon={ExternalLink}
        label="Open the page in a new tab"
        onPress={() => openUrl(url)}
      />
    ),
  };
}
