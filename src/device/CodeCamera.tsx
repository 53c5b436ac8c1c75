import { type BarcodeType, CameraView, useCameraPermissions } from 'expo-camera';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { followFront } from './useInFront';

export interface CodeCameraProps {
  /** Barcodes of every kind as well. Browsers read QR codes only. */
  withBarcodes?: boolean;
  /** Called again and again while a code is in sight. */
  onCode: (code: string) => void;
  /** There is no camera, or the user doesn't allow it. */
  onUnavailable: () => void;
  /** It can be used, maybe after all. */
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

/** What the camera sees, filling its parent. */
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
  // Who has refused may have allowed it in the phone's settings since.
  useEffect(() => followFront(readPermission), [readPermission]);
  const tellAvailable = useEffectEvent(onAvailable);
  useEffect(() => {
    if (isAllowed) tellAvailable();
  }, [isAllowed]);

  if (!isAllowed) return null;
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      barcodeScannerSettings={{ barcodeTypes: withBarcodes ? allCodes : qrCodes }}
      // Android gives what it would show of a code, beside the code itself.
      onBarcodeScanned={({ data, raw }) => onCode(raw || data)}
      onMountError={onUnavailable}
    />
  );
}
