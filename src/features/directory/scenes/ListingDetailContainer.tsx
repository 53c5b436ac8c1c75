import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PillTabs } from '#/components/layout/PillTabs';
import { Screen } from '#/components/layout/Screen';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { useChatStart } from '#/features/inbox';
import { BusinessName } from '../BusinessCard';
import { BusinessTab } from '../details/BusinessTab';
import { ContactBar } from '../details/ContactBar';
import { ExperiencesTab } from '../details/ExperiencesTab';
import { LoyaltyTab } from '../details/LoyaltyTab';
import { MenuTab } from '../details/MenuTab';
import { ProductsTab } from '../details/ProductsTab';
import { GiftTab, GrabTab } from '../details/VoucherTabs';
import { getAdditionalBusinessDetail } from '../slices/listingDetails';

/** Only the selected tab is mounted. `hasNoBar` hides the `ContactBar`. */
const tabs = [
  { name: 'Business', Content: BusinessTab, hidesName: true },
  { name: 'Experiences', Content: ExperiencesTab, hasNoBar: true },
  { name: 'Loyalty', Content: LoyaltyTab },
  { name: 'Grab Vouchers', Content: GrabTab },
  { name: 'Gift Vouchers', Content: GiftTab },
  { name: 'Products', Content: ProductsTab, hasNoBar: true },
  { name: 'Menu', Content: MenuTab, hidesName: true },
];

/** A business with all that it offers. */
export default function ListingDetailContainer({ listingDetail: business }: SceneParams['listingDetails']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [tab, setTab] = useState(tabs[0]);
  const detail = useLoad(() => dispatch(getAdditionalBusinessDetail(business.id, token)), business.id);
  const [startChat, isStarting] = useChatStart({ defaultText: 'Hi' });
  if (!tab) return null;
  const { Content, hidesName, hasNoBar } = tab;
  return (
    <Screen
      title="Listings Velmo"
      background="#F6F6F6"
      isBusy={isStarting}
      footer={
        !hasNoBar && <ContactBar business={business} onChat={() => startChat({ business: business.id })} />
      }
    >
      <PillTabs tabs={tabs} selected={tab} onSelect={setTab} />
      {!hidesName && <BusinessName business={business} style={styles.name} />}
      <View style={styles.content}>
        <Content business={business} detail={detail} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  name: { backgroundColor: 'transparent' },
  content: { flex: 1 },
});
