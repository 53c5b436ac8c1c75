import { StyleSheet, View } from 'react-native';
import { Loader } from './Loader';
import { Colors } from './theme';

interface Props {
  loadingStatus: boolean;
  /** Its presence switches to the progress of a code update. */
  downloadProgress?: { receivedBytes: number | string; totalBytes: number | string };
  restartTitle?: string;
}

/** Dims and blocks its parent while a request is under way. */
export function SpinnerOverlay({ loadingStatus }: Props) {
  if (!loadingStatus) return null;
  return (
    <View style={styles.layer} role="progressbar" aria-label="Loading">
      <Loader />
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
});
