/** What a release tells of itself in its manifest's metadata. */
interface Release {
  mandatory?: boolean | string;
  /** What is new, for the user. */
  description?: string;
  /** In bytes. */
  size?: number | string;
}

/** An update that waits for this installation. */
export interface CodeUpdate {
  isMandatory: boolean;
  description: string;
  /** 1 when the release doesn't tell, so that the share of what has come stays right. */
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
 * New code for the installed application. The build names the https address of the releases and the
 * certificate that must have signed them; without both the service is off.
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
