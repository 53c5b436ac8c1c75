import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Dialog } from '#/components/Dialog';
import { IconButton } from '#/components/IconButton';
import { Layer } from '#/components/Layers';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useEntrance } from '#/components/useEntrance';
import { WebPage } from '#/components/WebPage';
import { useApp } from '#/core/appContext';
import { AppConfig } from '#/core/config';
import { notify } from '#/core/notify';

interface Props {
  /** Opens the page of the card's issuer. */
  token: string;
  /** The user leaves before the outcome is known. */
  onLeave: () => void;
  /** What its opener has to say first, above the page. */
  children?: ReactNode;
}

const PAGE = `${AppConfig.API_URL}/api/v1/services/3dsecure/payacs`;

/** "Back" alone doesn't close it: it would be too easy to leave in the middle of a payment. */
const stay = () => {};

/** Where the cardholder confirms with a code. Its opener hears the outcome and closes it. */
export function ThreeDsModal(props: Props) {
  return (
    <Layer>
      <Page {...props} />
    </Layer>
  );
}

function Page({ token, onLeave, children }: Props) {
  const { business } = useApp();
  const { width, height } = useWindowDimensions();
  const opacity = useEntrance(160);

  const leave = async () => {
    if (await notify.confirm('Payment in progress', 'Are you sure?', 'Yes')) onLeave();
  };

  return (
    <Dialog onClose={stay} label="Confirm with your bank" style={[styles.backdrop, { opacity }]}>
      <KeyboardAvoidingView behavior="padding" style={styles.middle}>
        <View style={[styles.card, { width: width * 0.8, height: height * 0.6 }]}>
          <WebPage url={PAGE} post={{ token }} />
          <Text style={styles.note}>
            Please add OTP above (pinch & zoom screen if needed). After, please be patient. This window will
            close automatically once processed.
          </Text>
          <IconButton
            icon={X}
            label="Close"
            size={20}
            color={Colors.WHITE}
            onPress={leave}
            style={[styles.close, { backgroundColor: business.color_main_hex }]}
          />
        </View>
      </KeyboardAvoidingView>
      {children}
    </Dialog>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: Colors.BACKDROP },
  middle: { flex: 1, minHeight: 0, alignItems: 'center', justifyContent: 'center' },
  card: { flexShrink: 1, overflow: 'hidden', borderRadius: 10, backgroundColor: Colors.WHITE },
  note: { padding: 12, fontSize: 13, textAlign: 'center' },
  close: { position: 'absolute', top: 6, right: 6, minWidth: 32, minHeight: 32, borderRadius: 16 },
});
