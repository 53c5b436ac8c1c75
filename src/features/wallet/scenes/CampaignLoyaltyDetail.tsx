import History from 'lucide-react-native/icons/history';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { openUrl } from '#/core/navigation/links';
import { router, type SceneParams } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { CampaignDetailsModal } from '../campaigns/CampaignDetailsModal';
import { Countdown } from '../campaigns/Countdown';
import { LevelCard } from '../campaigns/LevelCard';
import { getCampaignDetails } from '../campaigns/requests';
import { endOf } from '../campaigns/timeLeft';
import type { TieredLoyalty, TieredLoyaltyLevel } from '../records';

async function openTermsLink(url?: string | null) {
  if (!url || !(await openUrl(url))) notify.alert('Unable to open link');
}

/** One campaign: the time that is left, and its levels with their prizes. */
export default function CampaignLoyaltyDetail({ tieredLoyaltyId }: SceneParams['CampaignLoyaltyDetail']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const campaign = useLoad(() => dispatch(getCampaignDetails(tieredLoyaltyId, token)), tieredLoyaltyId);
  useReloadOnChange(['loyalty'], campaign.reload);
  return (
    <Screen
      title="Campaign details"
      plain
      background={Colors.LIST_GROUND}
      action={
        <IconButton
          icon={History}
          label="Transaction history"
          onPress={() => router.open('CampaignLoyaltyHistory', { tieredLoyaltyId })}
        />
      }
    >
      <Loaded record={campaign}>{shown => <Campaign campaign={shown} />}</Loaded>
    </Screen>
  );
}

function Campaign({ campaign }: { campaign: TieredLoyalty }) {
  const { name, image, business, description, terms_link, ends_at, levels } = campaign;
  const [opened, open] = useState<TieredLoyaltyLevel | null>(null);
  const end = endOf(ends_at);
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Picture source={image} style={styles.picture} />
      <View style={styles.texts}>
        <Text role="heading" style={styles.name}>
          {name}
        </Text>
        <Text style={styles.business}>{business.name}</Text>
        <Text>{description}</Text>
        <Button
          label="Terms and conditions"
          kind="plain"
          onPress={() => openTermsLink(terms_link)}
          style={styles.terms}
        />
      </View>
      {end !== null && <Countdown end={end} />}
      {levels.map((level, index) => (
        <LevelCard
          key={level.id}
          level={level}
          place={index + 1}
          campaign={campaign}
          onReadMore={() => open(level)}
        />
      ))}
      {opened && <CampaignDetailsModal level={opened} onClose={() => open(null)} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 24 },
  picture: { width: '100%', aspectRatio: 2 },
  texts: { padding: 16, gap: 4, backgroundColor: Colors.WHITE },
  name: { ...CommonStyles.heeboBold, fontSize: 20 },
  business: { fontSize: 13, color: Colors.GREY_3 },
  terms: { alignSelf: 'flex-start', paddingHorizontal: 0 },
});
