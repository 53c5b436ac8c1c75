import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Scanner } from '../scanner/Scanner';

/** The scanner by itself. */
export default function ScannerContainer() {
  return (
    <Screen title="QR Scanner" onBack={null} footer={<FooterClose />}>
      <Scanner />
    </Screen>
  );
}
