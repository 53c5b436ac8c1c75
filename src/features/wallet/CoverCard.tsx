import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import { RewardStrip } from './RewardStrip';
import type { ExclusiveReward } from './records';

interface Props {
  name: string;
  /** The lines below the name. A missing text leaves an empty line. */
  details: (string | null | undefined)[];
  cover?: string | null;
  /** The logo of the business. */
  logo?: string | null;
  reward?: ExclusiveReward | null;
  isFeatured: boolean;
  /** Shown to the right of the texts. */
  badge?: ReactNode;
  /** The text of the round tab on the card's right edge, rotated by 90 degrees. */
  tab?: string;
  onPress: () => void;
  /** Shown at the bottom, across the whole width. */
  footer?: ReactNode;
  children?: ReactNode;
}

/** A voucher or stamp card in a list, with its cover picture. */
export function CoverCard({
  name,
  details,
  cover,
  logo,
  reward,
  isFeatured,
  badge,
  tab,
  onPress,
  footer,
  children,
}: Props) {
  const { color_main_hex } = useApp().business;
  return (
    <Touchable aria-label={name} onPress={onPress} style={styles.place}>
      <RewardStrip reward={reward} style={styles.strip} />
      <View style={styles.card}>
        <Cover source={cover} isFeatured={isFeatured} />
        <View style={styles.body}>
          <View style={styles.heading}>
            <BusinessPicture source={logo} />
            <View style={styles.texts}>
              <Text numberOfLines={1} style={[styles.name, { color: color_main_hex }]}>
                {name}
              </Text>
              {details.map((detail, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: each line keeps its position
                <Text key={index} numberOfLines={3} style={styles.detail}>
                  {detail}
                </Text>
              ))}
            </View>
            {badge}
          </View>
          {children && <View style={tab !== undefined && styles.besideTab}>{children}</View>}
        </View>
        {footer}
        {tab !== undefined && (
          <View style={[styles.tab, { backgroundColor: color_main_hex }]}>
            <Text numberOfLines={1} style={styles.tabText}>
              {tab}
            </Text>
          </View>
        )}
      </View>
    </Touchable>
  );
}

/** The cover picture, with the "Featured" badge. */
export function Cover({ source, isFeatured }: { source?: string | null; isFeatured: boolean }) {
  const Badge = icons.featured;
  return (
    <View style={styles.cover}>
      <Picture
        source={source}
        transformation="w_auto"
        extension=".png"
        subject="listing"
        style={StyleSheet.absoluteFill}
      />
      {isFeatured && (
        <View style={styles.featured}>
          <Badge size={16} color={Colors.BLACK} />
          <Text style={styles.featuredText}>Featured</Text>
        </View>
      )}
    </View>
  );
}

interface BusinessProps {
  source?: string | null;
  subject?: 'profile';
}

/** The logo of the business, which overlaps the lower edge of the cover. */
export const BusinessPicture = (props: BusinessProps) => (
  <Picture transformation="w_auto" extension=".png" subject="business" {...props} style={styles.logo} />
);

export const PremiumBadge = () => (
  <View style={styles.premium}>
    <PremiumShield size={20} />
    <Text style={styles.premiumText}>PREMIUM</Text>
  </View>
);

const LOGO = 60;
const TAB = 64;
const NOTCH = 5;
/** The space between the tab and the bottom of the card. */
const BELOW = 6;
const PADDING = 12;
const GAP = 10;

const styles = StyleSheet.create({
  place: { marginHorizontal: 16, marginTop: 16 },
  // The card overlaps the lower edge of the strip.
  strip: { paddingBottom: 18, marginBottom: -10, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  card: {
    ...CommonStyles.iosShadow,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  cover: { height: 124 },
  featured: {
    position: 'absolute',
    top: 10,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderTopRightRadius: 12,
    borderBottomRightRadius: 12,
    backgroundColor: '#ffffffb3',
  },
  featuredText: { ...CommonStyles.heeboMedium, fontSize: 12 },
  body: { padding: PADDING, gap: GAP },
  // At least as high as the tab, which would otherwise cover the ends of the lines above.
  besideTab: {
    minHeight: TAB + NOTCH * 2 + BELOW - PADDING - GAP,
    justifyContent: 'center',
    paddingRight: TAB / 2,
  },
  heading: { flexDirection: 'row', gap: 10 },
  logo: {
    width: LOGO,
    height: LOGO,
    marginTop: -LOGO / 2,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: Colors.WHITE,
    backgroundColor: Colors.GREY_1,
  },
  texts: { flex: 1 },
  name: { ...CommonStyles.heeboBold, fontSize: 16, lineHeight: 22 },
  detail: { minHeight: 16, fontSize: 11, lineHeight: 16, color: Colors.GREY_3 },
  premium: { width: 56, alignItems: 'center', gap: 2 },
  premiumText: { ...CommonStyles.heeboBold, fontSize: 9 },
  tab: {
    position: 'absolute',
    right: -TAB / 2,
    bottom: BELOW,
    width: TAB + NOTCH * 2,
    height: TAB + NOTCH * 2,
    borderRadius: TAB,
    borderWidth: NOTCH,
    borderColor: Colors.LIST_GROUND,
    justifyContent: 'center',
  },
  tabText: {
    ...CommonStyles.heeboBold,
    // The text rotates around its centre, which the margin moves into the visible half of the tab.
    width: TAB,
    marginLeft: -TAB / 4 + 2,
    fontSize: 12,
    textAlign: 'center',
    color: Colors.WHITE,
    transform: [{ rotate: '-90deg' }],
  },
});
