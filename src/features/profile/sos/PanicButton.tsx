import Siren from 'lucide-react-native/icons/siren';
import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { Circle, Svg } from 'react-native-svg';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { alarm } from './alarm';
import { holdHandlers } from './holdHandlers';
import { STEPS, useHold } from './useHold';

const RED = '#DA1C24';

interface Props {
  /** Set if the user has no access: runs when the finger is lifted, instead of an SOS. */
  onRefused?: () => void;
}

/** Sends an SOS when it has been held for five seconds. */
export function PanicButton({ onRefused }: Props) {
  const { business } = useApp();
  const { phase } = useSyncExternalStore(alarm.subscribe, alarm.get, alarm.get);
  const { steps, start, stop } = useHold();
  const press = () => {
    if (!onRefused) start();
  };
  const release = () => {
    stop();
    // While an SOS is being sent, its outcome matters more than a late "no access".
    if (phase === 'idle') onRefused?.();
  };
  const isHeld = steps !== undefined;
  const isFull = steps === STEPS;
  const color = isFull ? RED : business.color_main_hex;
  return (
    <View style={styles.place}>
      {/* Above the button, because a hand or a toast would cover a text below it. */}
      <Text
        role="status"
        aria-live="assertive"
        style={[styles.status, phase === 'sending' && styles.covered]}
      >
        {isFull
          ? 'Let go: your SOS is being sent'
          : phase === 'sending'
            ? 'Sending your SOS'
            : isHeld
              ? `Keep holding: ${STEPS - steps}`
              : ' '}
      </Text>
      <View
        accessible
        role="button"
        aria-label="SOS: hold for 5 seconds"
        tabIndex={0}
        {...holdHandlers(press, release)}
        style={[CommonStyles.toHold, styles.button, isHeld && [styles.held, { borderColor: color }]]}
      >
        <Svg width={RING} height={RING} style={styles.ring}>
          <Circle {...ring} stroke={Colors.GREY_1} />
          <Circle
            {...ring}
            stroke={color}
            strokeDasharray={[LENGTH, LENGTH]}
            strokeDashoffset={LENGTH * (1 - (steps ?? 0) / STEPS)}
            transform={`rotate(-90 ${RING / 2} ${RING / 2})`}
          />
        </Svg>
        <Siren size={40} color={RED} />
        <Text style={styles.sos}>SOS</Text>
      </View>
    </View>
  );
}

const RING = 110;
const STROKE = 5;
const RADIUS = (RING - STROKE) / 2;
const LENGTH = 2 * Math.PI * RADIUS;
const ring = { cx: RING / 2, cy: RING / 2, r: RADIUS, strokeWidth: STROKE, fill: 'none' };

const BUTTON = 168;

const styles = StyleSheet.create({
  place: { alignItems: 'center', gap: 4 },
  button: {
    ...CommonStyles.iosShadow,
    width: BUTTON,
    height: BUTTON,
    borderRadius: BUTTON / 2,
    borderWidth: 1,
    borderColor: Colors.GREY_1,
    backgroundColor: Colors.WHITE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // A wide border is visible around the thumb.
  held: { borderWidth: 4, backgroundColor: Colors.APP_BACKGROUND_LIGHT },
  ring: { position: 'absolute' },
  sos: { ...CommonStyles.heeboBold, fontSize: 20, lineHeight: 24, color: RED },
  status: { ...CommonStyles.heeboMedium, fontSize: 16, minHeight: 22 },
  // The spinner shows these words, too. Here they are only for screen readers.
  covered: { color: 'transparent' },
});
