import Search from 'lucide-react-native/icons/search';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { goBack, useBack } from '#/core/navigation/back';
import { router, type SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';
import { PayMerchantTab } from '../merchants/PayMerchantTab';
import { PayParking } from '../parking/PayParking';
import { PayTab } from '../records';
import { Scanner } from '../scanner/Scanner';

/** For payments on site: by scanning a code, to a merchant from the list, or for parking. */
export default function PayContainer({
  selectedPayTab,
  app_id_value,
  handleSelectedTab,
}: SceneParams['pay']) {
  const app = useApp();
  const [tab, setTab] = useState(selectedPayTab ?? PayTab.scanner);
  const [isSearching, setSearching] = useState(false);
  const businessId = app_id_value || app.business.id;

  const leave = () => {
    if (!selectedPayTab) return setTab(PayTab.scanner);
    if (handleSelectedTab) handleSelectedTab(0, null, null, 1);
    else router.pop();
  };
  useBack(leave, tab !== PayTab.scanner);

  return (
    <Screen
      title="Scan"
      plain
      // `goBack` closes what was opened last: first a chosen car park, then this tab.
      onBack={tab === PayTab.scanner ? null : goBack}
      action={
        tab === PayTab.merchants && (
          <IconButton icon={Search} label="Search" onPress={() => setSearching(true)} />
        )
      }
    >
      {tab === PayTab.scanner && (
        <>
          <Scanner />
          {!isInMauritius(app) && (
            <Button
              label="MERCHANTS"
              kind="primary"
              icon={Search}
              onPress={() => setTab(PayTab.merchants)}
              style={styles.merchants}
            />
          )}
        </>
      )}
      {tab === PayTab.merchants && (
        <PayMerchantTab
          businessId={businessId}
          isSearching={isSearching}
          onSearched={() => setSearching(false)}
        />
      )}
      {tab === PayTab.parking && <PayParking businessId={businessId} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  merchants: { position: 'absolute', bottom: 24, alignSelf: 'center' },
});
