import { Animated, StyleSheet, View } from 'react-native';
import type { DownloadProgress } from '#/device/codeUpdates';
import { useEntrance } from '../layout/useEntrance';
import { describeDownload } from '../media/downloadProgress';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';
import { LoaderMark } from './LoaderMark';

interface Props {
  loadingStatus: boolean;
  /** Its presence switches to the progress of a code update. */
  downloadProgress?: DownloadProgress;
  /** Shown once the download is complete. */
  restartTitle?: string;
}

/** Dims and blocks its parent while a request is under way. */
export function SpinnerOverlay({ loadingStatus, downloadProgress, restartTitle }: Props) {
  if (!loadingStatus) return null;
  if (downloadProgress) return <UpdateProgress progress={downloadProgress} restartTitle={restartTitle} />;
  return <RequestUnderWay />;
}

function RequestUnderWay() {
  const opacity = useEntrance(160);
  return (
    <Animated.View role="progressbar" aria-label="Loading" style={[styles.layer, { opacity }]}>
      <View style={styles.disc}>
        <LoaderMark size={50} />
      </View>
    </Animated.View>
  );
}

function UpdateProgress({ progress, restartTitle }: { progress: DownloadProgress; restartTitle?: string }) {
  const { text, isComplete } = describeDownload(progress);
  return (
    <View role="progressbar" aria-label="Update" style={[styles.layer, styles.opaque]}>
      {isComplete ? (
        <Text style={styles.title}>{restartTitle}</Text>
      ) : (
        <>
          <LoaderMark size={50} />
          <Text style={styles.figures}>{text}</Text>
          <Text style={styles.title}>{'Hang on velmo while\nwe update your app'}</Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BACKDROP,
  },
  /** Keeps the mark readable over any content. */
  disc: {
    width: 80,
    height: 80,
    borderRadius: 40,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
  opaque: { backgroundColor: Colors.BLACK, padding: 16, gap: 16 },
  figures: { ...CommonStyles.heeboBold, fontSize: 20, color: Colors.WHITE, textAlign: 'center' },
  title: { ...CommonStyles.heeboBold, fontSize: 30, color: Colors.WHITE, textAlign: 'center' },
});
