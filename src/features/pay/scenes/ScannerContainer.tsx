import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Colors } from '#/components/theme';
import { Scanner } from '../scanner/Scanner';

/** The scanner as a scene of its own. */
export default function ScannerContainer() {
  return (
    <Screen title="QR Scanner" onBack={null} background={Colors.BLACK} footer={<FooterClose />}>
      <Scanner />
    </Screen>
  );
}
