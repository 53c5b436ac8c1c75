import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Dialog } from '#/components/dialogs/Dialog';
import { IconButton } from '#/components/IconButton';
import { Layer } from '#/components/layout/Layers';
import { useEntrance } from '#/components/layout/useEntrance';
import { useFrame } from '#/components/layout/useFrame';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/user/appContext';
import { BusinessPicture, Cover } from './CoverCard';
import { RewardStrip } from './RewardStrip';
import type { ExclusiveReward } from './records';

interface Props {
  name: string;
  /** A short summary below the name. */
  headline?: string | null;
  cover?: string | null;
  /** The logo of the business. */
  logo?: string | null;
  reward?: ExclusiveReward | null;
  isFeatured?: boolean;
  /** A submission is under way. */
  isBusy?: boolean;
  /** A button below the card, which stays visible while the card scrolls. */
  action?: ReactNode;
  /** Shown below the card, and scrolls with it. */
  after?: ReactNode;
  onClose: () => void;
  children: ReactNode;
}

/** A dialog with all details of a voucher or a stamp card. */
export function CoverDialog(props: Props) {
  return (
    <Layer>
      <Card {...props} />
    </Layer>
  );
}

function Card({
  name,
  headline,
  cover,
  logo,
  reward,
  isFeatured = false,
  isBusy = false,
  action,
  after,
  onClose,
  children,
}: Props) {
  const { color_main_hex } = useApp().business;
  const opacity = useEntrance(160);
  const insets = useSafeAreaInsets();
  const edges = { paddingTop: SPACE + insets.top, paddingBottom: SPACE + (action ? 0 : insets.bottom) };
  return (
    <Dialog onClose={onClose} label={name} style={[styles.backdrop, { opacity }]}>
      <ScrollView contentContainerStyle={[styles.place, edges]} keyboardShouldPersistTaps="handled">
        <View style={styles.card}>
          <RewardStrip reward={reward} />
          <View>
            <Cover source={cover} isFeatured={isFeatured} />
            <IconButton
              icon={X}
              label="Close"
              color={Colors.WHITE}
              onPress={onClose}
              style={[styles.close, { backgroundColor: color_main_hex }]}
            />
          </View>
          <View style={styles.heading}>
            <BusinessPicture source={logo} subject="profile" />
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
          </View>
          {Boolean(headline) && (
            <Text numberOfLines={2} style={[styles.headline, { color: color_main_hex }]}>
              {headline}
            </Text>
          )}
          {/* The content needs no bottom inset, because the card ends above the device's edge. */}
          <SafeAreaInsetsContext value={{ ...insets, bottom: 0 }}>{children}</SafeAreaInsetsContext>
        </View>
        {after}
      </ScrollView>
      {action && <View style={[styles.action, { paddingBottom: 12 + insets.bottom }]}>{action}</View>}
      <SpinnerOverlay loadingStatus={isBusy} />
    </Dialog>
  );
}

interface DescriptionProps {
  text?: string | null;
  /** The maximum height, as a fraction of the window's. Longer texts scroll inside it. */
  share: number;
  /** Always fully visible below the text. */
  note?: string;
}

export function Description({ text, share, note }: DescriptionProps) {
  const { height } = useFrame();
  return (
    <View style={styles.details}>
      {Boolean(text) && (
        <ScrollView nestedScrollEnabled style={{ maxHeight: height * share }}>
          <Text style={styles.detail}>{text}</Text>
        </ScrollView>
      )}
      {Boolean(note) && <Text style={styles.detail}>{note}</Text>}
    </View>
  );
}

const SPACE = 24;

const styles = StyleSheet.create({
  backdrop: { backgroundColor: Colors.BACKDROP },
  place: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  card: { width: '90%', maxWidth: 400, borderRadius: 14, overflow: 'hidden', backgroundColor: Colors.WHITE },
  close: { position: 'absolute', top: 8, right: 8, borderRadius: 22 },
  heading: { flexDirection: 'row', gap: 10, paddingHorizontal: 14 },
  name: { ...CommonStyles.heeboBold, flex: 1, fontSize: 16, lineHeight: 30 },
  headline: {
    ...CommonStyles.dimboRegular,
    paddingHorizontal: 14,
    paddingTop: 10,
    fontSize: 24,
    textAlign: 'center',
  },
  details: { paddingHorizontal: 14, paddingVertical: 8 },
  detail: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: Colors.GREY_3 },
  action: { alignItems: 'center', padding: 12 },
});
