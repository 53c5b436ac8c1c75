import { type BarcodeType, CameraView, useCameraPermissions } from 'expo-camera';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { onAppStateChange } from './useInFront';

export interface CodeCameraProps {
  /** Also reads barcodes of every kind. Browsers read only QR codes. */
  withBarcodes?: boolean;
  /** Called repeatedly while a code is in view. */
  onCode: (code: string) => void;
  /** There is no camera, or the user doesn't allow it. */
  onUnavailable: () => void;
  /** The camera can be used, maybe after it was reported as unavailable. */
  onAvailable: () => void;
}

const qrCodes: BarcodeType[] = ['qr'];
const allCodes: BarcodeType[] = [
  ...qrCodes,
  'aztec',
  'codabar',
  'code128',
  'code39',
  'code93',
  'datamatrix',
  'ean13',
  'ean8',
  'itf14',
  'pdf417',
  'upc_a',
  'upc_e',
];

/** The camera's picture, as large as its parent. */
export function CodeCamera({ withBarcodes = false, onCode, onUnavailable, onAvailable }: CodeCameraProps) {
  const [permission, askPermission, readPermission] = useCameraPermissions();
  const isAllowed = permission?.granted === true;
  const ask = useEffectEvent(async () => {
    const { granted } = await askPermission();
    if (!granted) onUnavailable();
  });
  useEffect(() => {
    ask();
  }, []);
  // After a refusal the user may have allowed the camera in the phone's settings.
  useEffect(() => onAppStateChange(readPermission), [readPermission]);
  const tellAvailable = useEffectEvent(onAvailable);
  useEffect(() => {
    if (isAllowed) tellAvailable();
  }, [isAllowed]);

  if (!isAllowed) return null;
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      barcodeScannerSettings={{ barcodeTypes: withBarcodes ? allCodes : qrCodes }}
      // On Android `data` is only a text to display, and `raw` is the code itself.
      onBarcodeScanned={({ data, raw }) => onCode(raw || data)}
      onMountError={onUnavailable}
    />
  );
}
