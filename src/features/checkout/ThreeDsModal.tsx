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
import { useApp } from '#/core/appContext';
import { SceneShownContext } from '#/core/back';
import { AppConfig } from '#/core/config';
import { notify } from '#/core/notify';
import { useCovered } from '#/core/useCovered';
import { useStillHere } from '#/core/useStillHere';
import { JOINED, subscribe } from '#/device/realtime';
import type { ThreeDsChallenge } from './records';

interface Props {
  /** Where the outcome is told. */
  channel: 'card-payment-channel' | 'card-enroll-channel';
  challenge: ThreeDsChallenge;
  /** What the cardholder agrees to. */
  subject: string;
  /** Whoever agrees pays once more: the page closes when it is next in sight. */
  isPaidElsewhere?: boolean;
  onOutcome: (hasSucceeded: boolean) => void;
  /** The user has closed the page, perhaps because the outcome was told while nobody heard it. */
  onLeave?: () => void;
  /** Shown above the page: a notice, to begin with. */
  children?: ReactNode;
}

const PAGE = `${AppConfig.API_URL}/api/v1/services/3dsecure/payacs`;

/** For networks that let no realtime connection through. */
const LONGEST_WAIT = 5000;

/** In a low window the page gets all the height there is: a code has to be typed in it. */
const LOWEST = 400;
/** Above the page, so that nothing of it is covered. */
const BAR = 44;

/**
 * The bank's page, where the cardholder confirms with a code. `onOutcome` is called even if the user has
 * closed the page; whoever opened this removes it then.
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
      // An outcome may be told twice, and the second would be taken for another one.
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
    // The outcome may have come while the user was asked whether they are sure.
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
      {/* Some issuers agree at once: the page opens only when their answer would be heard. */}
      <Page token={isListening ? token : null} subject={subject} onLeave={leave}>
        {children}
      </Page>
    </Layer>
  );
}

/** "Back" alone doesn't close it: it would be too easy to leave in the middle of a payment. */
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
  // In a tab of its own the page wouldn't have the token.
  const { turn, again } = usePageControls();
  useCovered(() => void notify.toast(`Your bank waits for you to confirm: ${subject}`));

  const leave = async () => {
    if (await notify.confirm('Payment in progress', 'Are you sure?', 'Yes')) onLeave();
  };

  return (
    <Dialog onClose={stay} label="Confirm with your bank" style={[styles.backdrop, { opacity }]}>
      <View style={[styles.card, { width: width * 0.8, height: Math.max(height * 0.6, LOWEST) + BAR }]}>
        <View style={styles.bar}>
          <View>{token && again}</View>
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
