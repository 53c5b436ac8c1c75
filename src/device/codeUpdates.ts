/** The metadata in the manifest of a release. */
interface Release {
  mandatory?: boolean | string;
  /** What is new, for the user. */
  description?: string;
  /** In bytes. */
  size?: number | string;
}

/** An update that is available for this installation. */
export interface CodeUpdate {
  isMandatory: boolean;
  description: string;
  /** 1 if the release doesn't give its size: the percentage of the progress is right anyway. */
  totalBytes: number;
}

/** Byte counts; a service may report them as texts. */
export interface DownloadProgress {
  receivedBytes: number | string;
  totalBytes: number | string;
}

export interface CodeUpdates {
  check: () => Promise<CodeUpdate | null>;
  /** Downloads the update for the next start; false when there is nothing new after all. */
  synchronise: (update: CodeUpdate, onProgress: (progress: DownloadProgress) => void) => Promise<boolean>;
  /** Ends the running code and starts the newest. */
  restart: () => Promise<void>;
}

const service = () => import('expo-updates');

/**
 * Over-the-air updates of the application's code. The build sets the https address of the releases and the
 * certificate that must have signed them. Without an address, updates are off.
 */
export const codeUpdates: CodeUpdates = {
  async check() {
    const { isEnabled, checkForUpdateAsync } = await service();
    if (!isEnabled) return null;
    const { isAvailable, manifest } = await checkForUpdateAsync();
    if (!isAvailable) return null;
    const release: Release = 'metadata' in manifest ? manifest.metadata : {};
    return {
      isMandatory: String(release.mandatory) === 'true',
      description: release.description ?? '',
      totalBytes: Number(release.size) || 1,
    };
  },

  async synchronise({ totalBytes }, onProgress) {
    const { addUpdatesStateChangeListener, fetchUpdateAsync } = await service();
    const listening = addUpdatesStateChangeListener(({ context }) =>
      onProgress({ receivedBytes: context.downloadProgress * totalBytes, totalBytes }),
    );
    try {
      const { isNew } = await fetchUpdateAsync();
      return isNew;
    } finally {
      listening.remove();
    }
  },

  async restart() {
    const { reloadAsync } = await service();
    await reloadAsync();
  },
};
