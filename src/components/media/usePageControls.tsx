import ExternalLink from 'lucide-react-native/icons/external-link';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { type ReactNode, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { openUrl } from '#/core/links';
import { IconButton } from '../IconButton';
import { Colors } from '../theme';

interface PageControls {
  /** The `key` of the `WebPage`: another one loads it again. */
  turn: number;
  /** For the header above it. */
  controls: ReactNode;
}

/**
 * Browsers don't tell a page that failed, or forbids to be shown inside another one, from a good one. So the
 * user can always load it again and, where it can stand by itself, open `url` in a tab of its own.
 */
export function usePageControls(url?: string | null): PageControls {
  const [turn, setTurn] = useState(0);
  const controls = Platform.OS === 'web' && (
    <View style={styles.row}>
      <IconButton
        icon={RotateCw}
        size={20}
        label="Load the page again"
        color={Colors.WHITE}
        onPress={() => setTurn(turn + 1)}
      />
      {url && (
        <IconButton
          icon={ExternalLink}
          size={20}
          label="Open the page in a new tab"
          color={Colors.WHITE}
          onPress={() => openUrl(url)}
        />
      )}
    </View>
  );
  return { turn, controls };
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
