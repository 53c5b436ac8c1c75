import { use, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SceneShownContext } from '#/core/navigation/back';
import { CodeCamera, type CodeCameraProps } from '#/device/CodeCamera';
import { Text } from '../Text';
import { Colors } from '../theme';

/** Reads one code with the camera while its scene is on top. Mount it again to read the next code. */
export function CodeReader({ onCode, withBarcodes }: Pick<CodeCameraProps, 'onCode' | 'withBarcodes'>) {
  const [isUnavailable, setUnavailable] = useState(false);
  const hasRead = useRef(false);
  const isShown = use(SceneShownContext);
  const read = (code: string) => {
    if (hasRead.current) return;
    hasRead.current = true;
    onCode(code);
  };
  return (
    <View style={styles.ground}>
      {isShown && (
        <CodeCamera
          withBarcodes={withBarcodes}
          onCode={read}
          onUnavailable={() => setUnavailable(true)}
          onAvailable={() => setUnavailable(false)}
        />
      )}
      {isUnavailable ? (
        <Text style={styles.text}>
          The camera can't be used. Please allow it in the settings of your device.
        </Text>
      ) : (
        <View style={styles.marker} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  ground: {
    flex: 1,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLACK,
  },
  marker: {
    position: 'absolute',
    width: 220,
    height: 220,
    borderWidth: 3,
    borderRadius: 24,
    borderColor: '#2FBF71',
    // Darkens the picture around the marker.
    boxShadow: `0 0 0 1000px ${Colors.BACKDROP}`,
    pointerEvents: 'none',
  },
  text: { padding: 32, color: Colors.WHITE, fontSize: 16, textAlign: 'center' },
});
