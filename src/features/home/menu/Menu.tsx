import Pencil from 'lucide-react-native/icons/pencil';
import Settings from 'lucide-react-native/icons/settings';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Path, Svg } from 'react-native-svg';
import { Dialog } from '#/components/dialogs/Dialog';
import { SignoutModal } from '#/components/dialogs/SignoutModal';
import { IconButton } from '#/components/IconButton';
import { FooterClose } from '#/components/layout/FooterClose';
import { Layer } from '#/components/layout/Layers';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { useEntrance } from '#/components/layout/useEntrance';
import { useFrame } from '#/components/layout/useFrame';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useRead } from '#/core/data/store';
import { titleOn } from '#/core/formats/colors';
import { router } from '#/core/navigation/router';
import { useShown } from '#/core/navigation/useShown';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';
import { signOut } from '#/core/user/session';
import { readBalance } from '#/features/accounts';
import { Balance } from './Balance';
import { RedeemCode } from './RedeemCode';

/** The badge menu: the code that shops scan, the profile and the settings. */
export function Menu({ onClose }: { onClose: () => void }) {
  return (
    <Layer>
      <Badge onClose={onClose} />
    </Layer>
  );
}

function Badge({ onClose }: { onClose: () => void }) {
  const read = useRead();
  const app = useApp();
  const { account, business } = app;
  const { top } = useSafeAreaInsets();
  const { width, height } = useFrame();
  const opacity = useEntrance();
  const [shown, show, close] = useShown<'settings' | 'signOut' | 'redeem'>();
  const isMauritian = isInMauritius(app);

  const readFirst = useEffectEvent(() => void read(readBalance));
  useEffect(() => readFirst(), []);

  const leaveFor = (open: () => void) => {
    onClose();
    open();
  };
  const openPrivacy = () =>
    router.open('CMSPages', {
      title: 'Terms of Services',
      url: isMauritian ? AppConfig.MAU_PRIVACY_POLICY : AppConfig.PRIVACY_POLICY,
    });

  return (
    <Dialog onClose={onClose} label="My badge" style={[styles.backdrop, { opacity }]}>
      <StatusIcons on={business.color_main_hex} />
      <View
        style={{ backgroundColor: business.color_main_hex, minHeight: height * 0.7 - SLOPE, paddingTop: top }}
      >
        <View style={styles.bar}>
          {!isMauritian && (
            <Touchable aria-label="Redeem" onPress={() => show('redeem')} style={styles.redeem}>
              <Text style={styles.redeemText}>REDEEM</Text>
            </Touchable>
          )}
          <IconButton
            icon={Settings}
            label="Settings"
            color={Colors.WHITE}
            onPress={() => show('settings')}
          />
        </View>
        <View style={styles.user}>
          <Touchable aria-label="Edit profile" onPress={() => leaveFor(() => router.open('editProfile'))}>
            <Picture
              source={account?.image_name}
              transformation="c_fill,h_180,w_180"
              subject="profile"
              round={80}
              style={styles.avatar}
            />
            <View style={styles.edit}>
              <Pencil size={14} color={Colors.BLACK} />
            </View>
          </Touchable>
          <View style={styles.about}>
            <Text numberOfLines={2} style={styles.name}>
              {account?.name}
            </Text>
            {!isMauritian && (
              <View style={styles.balance}>
                <Text style={styles.white}>{'My Querl$:  '}</Text>
                <Balance color={Colors.WHITE} />
              </View>
            )}
          </View>
        </View>
        <Text role="heading" style={styles.title}>
          My <Text style={[styles.title, { color: titleOn(business.color_main_hex)[1] }]}>Orvan</Text> Badge
        </Text>
        <View style={styles.badge}>
          <Picture
            source={account?.badge_url && `${account.badge_url}?variant=orvan`}
            fit="contain"
            label="Badge"
            style={{ width: width / 2, height: height / 4 }}
          />
        </View>
        <Text style={[styles.white, styles.udid]}>{account?.udid}</Text>
      </View>
      <Svg width="100%" height={SLOPE} viewBox="0 0 100 30" preserveAspectRatio="none">
        <Path d="M0 0 H100 L0 30 Z" fill={business.color_main_hex} />
      </Svg>
      <View style={styles.space} />
      <FooterClose handleModal={onClose} />

      {shown === 'settings' && (
        <SettingsSheet
          onClose={close}
          onTerms={() => leaveFor(openPrivacy)}
          onSignOut={() => show('signOut')}
        />
      )}
      <SignoutModal
        showSignoutModal={shown === 'signOut'}
        handleSignoutModal={close}
        handleLogout={signOut}
      />
      <RedeemCode visible={shown === 'redeem'} onClose={close} />
    </Dialog>
  );
}

interface SettingsSheetProps {
  onClose: () => void;
  onTerms: () => void;
  onSignOut: () => void;
}

function SettingsSheet({ onClose, onTerms, onSignOut }: SettingsSheetProps) {
  const { top } = useSafeAreaInsets();
  const opacity = useEntrance(140);
  return (
    <Layer>
      <Dialog onClose={onClose} label="Settings" style={{ opacity, backgroundColor: Colors.BACKDROP }}>
        <StatusIcons on={Colors.WHITE} />
        <View style={[styles.sheet, { paddingTop: top }]}>
          <SheetRow label="Terms & Privacy" onPress={onTerms} />
          <SheetRow label="Signout" color={Colors.ERROR} onPress={onSignOut} />
        </View>
        <Touchable aria-label="Close settings" onPress={onClose} style={styles.space} />
      </Dialog>
    </Layer>
  );
}

function SheetRow({ label, color, onPress }: { label: string; color?: string; onPress: () => void }) {
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.sheetRow}>
      <Text style={[styles.sheetText, color ? { color } : null]}>{label}</Text>
    </Touchable>
  );
}

const SLOPE = 40;

const styles = StyleSheet.create({
  backdrop: { backgroundColor: '#00000099' },
  bar: {
    height: 56,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 4,
  },
  redeem: { minHeight: 44, justifyContent: 'center' },
  redeemText: {
    ...CommonStyles.heeboMedium,
    paddingHorizontal: 14,
    borderRadius: 15,
    borderWidth: 1.5,
    borderColor: Colors.WHITE,
    fontSize: 13,
    lineHeight: 27,
    color: Colors.WHITE,
  },
  user: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 24 },
  avatar: {
    borderWidth: 3,
    borderColor: Colors.WHITE,
    backgroundColor: Colors.GREY_1,
  },
  edit: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
  about: { flex: 1, gap: 4 },
  name: { ...CommonStyles.heeboMedium, fontSize: 20, color: Colors.WHITE },
  balance: { flexDirection: 'row', alignItems: 'center' },
  white: { color: Colors.WHITE },
  title: { ...CommonStyles.headerDimboWhite, marginTop: 20, textAlign: 'center' },
  badge: {
    alignSelf: 'center',
    marginTop: 12,
    padding: 12,
    borderRadius: 12,
    backgroundColor: Colors.WHITE,
  },
  udid: { marginVertical: 8, textAlign: 'center', letterSpacing: 1 },
  space: { flex: 1 },
  sheet: { backgroundColor: Colors.WHITE },
  sheetRow: { minHeight: 56, justifyContent: 'center', paddingHorizontal: 20 },
  sheetText: { fontSize: 16 },
});
