import { use, useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import type { DownloadProgress } from '#/device/codeUpdates';
import { LeavingContext } from '../layout/leaving';
import { prefersReducedMotion } from '../layout/motion';
import { describeDownload } from '../media/downloadProgress';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';
import { LoaderMark } from './LoaderMark';

interface Props {
  loadingStatus: boolean;
  /** The height of the part above, which stays usable. */
  top?: number;
  /** What the user is waiting for, shown below the spinner. */
  text?: string;
  /** If given, the overlay shows the progress of a code update instead of the spinner. */
  downloadProgress?: DownloadProgress;
  /** Shown once the download is complete. */
  restartTitle?: string;
}

/** Dims and blocks its parent while a request is under way. */
export function SpinnerOverlay({ loadingStatus, top, text, downloadProgress, restartTitle }: Props) {
  const isLeaving = use(LeavingContext);
  if (!loadingStatus || isLeaving) return null;
  if (downloadProgress) return <UpdateProgress progress={downloadProgress} restartTitle={restartTitle} />;
  return <RequestUnderWay top={top} text={text} />;
}

/** In milliseconds. Nobody notices a shorter wait, and a spinner would only make it seem longer. */
const SPINNER_DELAY = 400;

/** When and how fast the spinner appears. */
export const spinnerFade = () => ({
  delay: SPINNER_DELAY,
  duration: prefersReducedMotion() ? 0 : 160,
  useNativeDriver: Platform.OS !== 'web',
});

/** iPhones let touches pass through a view with opacity 0. */
const UNSEEN = Platform.OS === 'ios' ? 0.02 : 0;

/** Blocks touches at once, but appears only after a moment. By then the mark's animation has drawn something. */
function RequestUnderWay({ top = 0, text }: Pick<Props, 'top' | 'text'>) {
  const [opacity] = useState(() => new Animated.Value(UNSEEN));
  useEffect(() => {
    const show = Animated.timing(opacity, { ...spinnerFade(), toValue: 1 });
    show.start();
    return () => show.stop();
  }, [opacity]);
  return (
    <Animated.View role="progressbar" aria-label="Loading" style={[styles.layer, { top, opacity }]}>
      <View style={[styles.disc, text && styles.card]}>
        <LoaderMark size={50} />
        {text && <Text style={styles.text}>{text}</Text>}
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
    ...CommonStyles.shield,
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
  card: { width: 'auto', height: 'auto', borderRadius: 10, padding: 16, gap: 8 },
  text: { ...CommonStyles.heeboMedium, fontSize: 16 },
  opaque: { backgroundColor: Colors.BLACK, padding: 16, gap: 16 },
  figures: { ...CommonStyles.heeboBold, fontSize: 20, color: Colors.WHITE, textAlign: 'center' },
  title: { ...CommonStyles.heeboBold, fontSize: 30, color: Colors.WHITE, textAlign: 'center' },
});
