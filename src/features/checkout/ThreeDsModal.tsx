import X from 'lucide-react-native/icons/x';
import { type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dialog } from '#/components/dialogs/Dialog';
import { IconButton } from '#/components/IconButton';
import { Layer } from '#/components/layout/Layers';
import { useEntrance } from '#/components/layout/useEntrance';
import { useFrame } from '#/components/layout/useFrame';
import { usePageControls } from '#/components/media/usePageControls';
import { WebPage } from '#/components/media/WebPage';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { SceneShownContext } from '#/core/navigation/back';
import { useCovered } from '#/core/navigation/useCovered';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { JOINED, subscribe } from '#/device/realtime';
import type { ThreeDsChallenge } from './records';

interface Props {
  /** The realtime channel that reports the outcome. */
  channel: 'card-payment-channel' | 'card-enroll-channel';
  challenge: ThreeDsChallenge;
  /** Names what the cardholder has to confirm, for a message while the page is covered. */
  subject: string;
  /** Another checkout has paid the purchase: the page closes, to prevent a second payment. */
  isPaidElsewhere?: boolean;
  onOutcome: (hasSucceeded: boolean) => void;
  /** Called when the user closes the page, perhaps because the event with the outcome was missed. */
  onLeave?: () => void;
  /** Shown above the page, such as a notice. */
  children?: ReactNode;
}

const PAGE = `${AppConfig.API_URL}/api/v1/services/3dsecure/payacs`;

/** After this many milliseconds the page opens anyway, since some networks block realtime connections. */
const LONGEST_WAIT = 5000;

/** Minimum height of the page, so that a code can be typed even in a low window. */
const LOWEST = 400;
/** Height of the bar with the buttons, which is above the page so that it covers nothing. */
const BAR = 44;

/**
 * The bank's page, where the cardholder confirms with a code. Keep it mounted until `onOutcome` is called,
 * which may happen after the user has closed the page.
 */
export function ThreeDsModal({
  channel,
  challenge: { id, token },
  subject,
  isPaidElsewhere = false,
  onOutcome,
  onLeave,
  children,
}: Props) {
  const [isListening, setListening] = useState(false);
  const [isLeft, setLeft] = useState(false);
  const isStillHere = useStillHere();
  const end = useEffectEvent(onOutcome);

  useEffect(() => {
    const topic = `${channel}-${id}`;
    const open = () => setListening(true);
    const timer = setTimeout(open, LONGEST_WAIT);
    const stopWaiting = subscribe(topic, JOINED, open);
    const stopListening = subscribe<{ status: string }>(topic, 'my-event', ({ status }) => {
      // The event may arrive twice, and the second one would be taken for another outcome.
      stopListening();
      end(status === 'SUCCEED');
    });
    return () => {
      clearTimeout(timer);
      stopWaiting();
      stopListening();
    };
  }, [channel, id]);

  const leave = () => {
    // The outcome may have arrived while the user was asked "Are you sure?".
    if (!isStillHere()) return;
    setLeft(true);
    onLeave?.();
  };

  const isOld = use(SceneShownContext) && isPaidElsewhere && !isLeft;
  const close = useEffectEvent(() => {
    setLeft(true);
    notify.alert('Info', "You have paid this already, so your bank's page was closed.");
  });
  useEffect(() => {
    if (isOld) close();
  }, [isOld]);

  if (isLeft) return null;
  return (
    <Layer>
      {/* Some issuers approve at once, so the page opens only when the channel can receive the outcome. */}
      <Page token={isListening ? token : null} subject={subject} onLeave={leave}>
        {children}
      </Page>
    </Layer>
  );
}

/** The Back button doesn't close the page: it would be too easy to leave in the middle of a payment. */
const stay = () => {};

interface PageProps {
  token: string | null;
  subject: string;
  onLeave: () => void;
  children?: ReactNode;
}

function Page({ token, subject, onLeave, children }: PageProps) {
  const { business } = useApp();
  const { width, height } = useFrame();
  const opacity = useEntrance(160);
  // No button for a new browser tab: the page needs the token, which is sent by POST.
  const { turn, reloadButton } = usePageControls();
  useCovered(() => void notify.toast(`Go back to confirm with your bank: ${subject}`));

  const leave = async () => {
    if (await notify.confirm('Payment in progress', 'Are you sure?', 'Yes')) onLeave();
  };

  return (
    <Dialog onClose={stay} label="Confirm with your bank" style={[styles.backdrop, { opacity }]}>
      <View style={[styles.card, { width: width * 0.8, height: Math.max(height * 0.6, LOWEST) + BAR }]}>
        <View style={styles.bar}>
          <View>{token && reloadButton}</View>
          <IconButton
            icon={X}
            label="Close"
            size={20}
            color={Colors.WHITE}
            onPress={leave}
            style={[styles.close, { backgroundColor: business.color_main_hex }]}
          />
        </View>
        {token ? (
          <WebPage key={turn} url={PAGE} post={`token=${token}`} />
        ) : (
          <View style={styles.waiting}>
            <SpinnerOverlay loadingStatus />
          </View>
        )}
        <Text style={styles.note}>
          Please add OTP above (pinch & zoom screen if needed). After, please be patient. This window will
          close automatically once processed.
        </Text>
      </View>
      {children}
    </Dialog>
  );
}

const styles = StyleSheet.create({
  backdrop: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.BACKDROP },
  card: { flexShrink: 1, overflow: 'hidden', borderRadius: 10, backgroundColor: Colors.WHITE },
  waiting: { flex: 1 },
  note: { padding: 12, fontSize: 13, textAlign: 'center' },
  bar: { height: BAR, paddingRight: 6, flexDirection: 'row', justifyContent: 'space-between' },
  close: { alignSelf: 'center', minWidth: 32, minHeight: 32, borderRadius: 16 },
});
