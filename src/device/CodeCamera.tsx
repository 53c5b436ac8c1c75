import { CameraView, useCameraPermissions } from 'expo-camera';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

export interface CodeCameraProps {
  /** Called again and again while a code is in sight. */
  onCode: (code: string) => void;
  /** There is no camera, or the user doesn't allow it. */
  onUnavailable: () => void;
}

/** What the camera sees, filling its parent. */
export function CodeCamera({ onCode, onUnavailable }: CodeCameraProps) {
  const [permission, askPermission] = useCameraPermissions();
  const ask = useEffectEvent(async () => {
    const { granted } = await askPermission();
    if (!granted) onUnavailable();
  });
  useEffect(() => {
    ask();
  }, []);

  if (!permission?.granted) return null;
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
      onBarcodeScanned={({ data }) => onCode(data)}
      onMountError={onUnavailable}
    />
  );
}
