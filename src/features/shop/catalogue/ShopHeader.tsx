import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { ALL, CategoryTabs } from '#/components/layout/CategoryTabs';
import { Header } from '#/components/layout/Header';
import { Picture } from '#/components/media/Picture';
import { TagChips } from '#/components/TagChips';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { listOf } from '#/core/platform/read';
import { HeartButton } from '../HeartButton';
import type { ProductCategory, ShopBusiness } from '../records';

const Logo = ({ business, size }: { business: ShopBusiness; size: number }) => (
  <Picture
    source={business.image_logo_name}
    transformation="c_fill,h_100,w_100"
    subject="business"
    round={size}
  />
);

/** The header of a shop, with its name, the heart and a menu. */
export function ShopTitle({ business, onMore }: { business: ShopBusiness; onMore: () => void }) {
  return (
    <Header
      action={
        <View style={styles.actions}>
          {business.favourited !== undefined && <HeartButton business={business} />}
          <IconButton icon={EllipsisVertical} label="More" onPress={onMore} />
        </View>
      }
    >
      <Logo business={business} size={32} />
      <Text role="heading" numberOfLines={1} style={styles.title}>
        {business.name}
      </Text>
    </Header>
  );
}

interface BarsProps {
  business: ShopBusiness;
  /** Null while they are loading: their space is reserved. */
  categories: ProductCategory[] | null;
  selectedId: number;
  onSelect: (id: number) => void;
}

/** What stays above the products while they scroll. */
export function ShopBars({ business, categories, selectedId, onSelect }: BarsProps) {
  return (
    <View style={styles.bars}>
      {categories ? (
        <CategoryTabs
          categories={categories.map(({ id, description }) => ({ id, name: description }))}
          selectedId={selectedId || ALL}
          onSelect={onSelect}
        />
      ) : (
        <View style={styles.tabs} />
      )}
      <View style={styles.business}>
        <Logo business={business} size={26} />
        <Text numberOfLines={1} style={styles.name}>
          {business.name}
        </Text>
      </View>
      <View style={styles.tags}>
        <TagChips tags={listOf(business.velmo_tags)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row' },
  title: { ...CommonStyles.heeboBold, flex: 1, marginLeft: 10, fontSize: 18 },
  bars: { backgroundColor: Colors.WHITE, borderBottomWidth: 1, borderBottomColor: Colors.GREY_1 },
  tabs: { height: 56 },
  business: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingVertical: 6 },
  name: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 14 },
  tags: { paddingHorizontal: 16, paddingBottom: 8 },
});
