import House from 'lucide-react-native/icons/house';
import Inbox from 'lucide-react-native/icons/inbox';
import Newspaper from 'lucide-react-native/icons/newspaper';
import ScanLine from 'lucide-react-native/icons/scan-line';
import Wallet from 'lucide-react-native/icons/wallet';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Icon } from '#/components/IconButton';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch, useSlice } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { setBadge } from '#/device/badge';
import { HAPTIC_FEEDBACK_SUCCESS, triggerHaptic } from '#/device/haptics';
import { MainTab } from '../records';
import { getTotalInboxNotification, readUnread } from '../slices/footerMenu';

const buttons: { tab: MainTab; label: string; icon: Icon }[] = [
  { tab: MainTab.home, label: 'Home', icon: House },
  { tab: MainTab.feed, label: 'Feed', icon: Newspaper },
  { tab: MainTab.pay, label: 'Pay', icon: ScanLine },
  { tab: MainTab.inbox, label: 'Inbox', icon: Inbox },
  { tab: MainTab.wallet, label: 'Wallet', icon: Wallet },
];

interface Props {
  selectedTab: MainTab;
  onSelect: (tab: MainTab) => void;
}

/** The tab bar, with the number of unread messages and notifications. */
export function FooterMenu({ selectedTab, onSelect }: Props) {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const { bottom } = useSafeAreaInsets();
  const isTyping = useKeyboardShown();
  const { totalInboxNotification, notificationCount } = useSlice('footerMenu');
  const unread = totalInboxNotification + notificationCount;
  const userId = account?.id;

  useEffect(() => {
    dispatch(readUnread);
  }, [dispatch]);
  useReloadOnChange(['inbox', 'unread'], readUnread);

  useEffect(() => setBadge(unread), [unread]);

  const select = (tab: MainTab) => {
    if (tab !== MainTab.inbox && userId) dispatch(getTotalInboxNotification(userId, token));
    triggerHaptic(HAPTIC_FEEDBACK_SUCCESS);
    onSelect(tab);
  };

  return (
    <View
      role="tablist"
      aria-label="Main menu"
      style={[styles.bar, { height: BAR + bottom }, isTyping && styles.hidden]}
    >
      {buttons.map(({ tab, label, icon }) => (
        <FooterButton
          key={tab}
          label={label}
          icon={icon}
          isRaised={tab === MainTab.pay}
          isSelected={tab === selectedTab}
          unread={tab === MainTab.inbox ? unread : 0}
          onPress={() => select(tab)}
        />
      ))}
    </View>
  );
}

interface FooterButtonProps {
  label: string;
  icon: Icon;
  /** The round button in the middle. It can also be pressed while its tab is selected. */
  isRaised: boolean;
  isSelected: boolean;
  unread: number;
  onPress: () => void;
}

function FooterButton({ label, icon: Picture, isRaised, isSelected, unread, onPress }: FooterButtonProps) {
  const { navigationInfo } = useApp();
  const isLit = isSelected && !isRaised;
  return (
    <Touchable
      role="tab"
      aria-label={unread ? `${label}, ${unread} unread` : label}
      aria-selected={isSelected}
      disabled={isLit}
      onPress={onPress}
      style={styles.slot}
    >
      <View
        style={[
          isRaised ? styles.raised : styles.button,
          isLit && { backgroundColor: navigationInfo?.accent_color || Colors.ACCENT },
        ]}
      >
        <Picture size={isRaised ? 34 : 26} color={isRaised || isLit ? Colors.WHITE : Colors.BLACK} />
      </View>
      {unread > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{unread}</Text>
        </View>
      )}
    </Touchable>
  );
}

const BAR = 60;
const RAISED = 65;

const styles = StyleSheet.create({
  bar: {
    // Draws the round button above the content of the tab.
    zIndex: 1,
    flexDirection: 'row',
    backgroundColor: Colors.WHITE,
    boxShadow: '0px -1px 10px #00000026',
  },
  hidden: { display: 'none' },
  slot: { flex: 1, height: BAR, alignItems: 'center', justifyContent: 'center' },
  button: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  raised: {
    position: 'absolute',
    top: -15,
    width: RAISED,
    height: RAISED,
    borderRadius: RAISED / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLACK,
  },
  badge: {
    position: 'absolute',
    top: 6,
    left: '50%',
    marginLeft: 6,
    minWidth: 20,
    height: 20,
    paddingHorizontal: 4,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ea0b54',
  },
  count: { ...CommonStyles.heeboBold, fontSize: 11, color: Colors.WHITE },
});
