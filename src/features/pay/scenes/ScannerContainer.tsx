import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { Scanner } from '../scanner/Scanner';

/** The scanner by itself. */
export default function ScannerContainer() {
  return (
    <>
      <Header title="QR Scanner" onBack={null} />
      <Scanner />
      <FooterClose />
    </>
  );
}
