import { StyleSheet, View } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { router, type SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { useNow } from '#/device/useNow';
import { getLoyaltyData } from '../campaigns/requests';
import { EXPIRED, endOf, getTimeLeftValues } from '../campaigns/timeLeft';
import type { TieredLoyalty } from '../records';

/** The campaigns of a business, with the user's level in each. */
export default function CampaignLoyalty({ app_id }: SceneParams['CampaignLoyalty']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, page => dispatch(getLoyaltyData(app_id, page, token)), app_id);
  useReloadOnChange(['loyalty'], pager.refresh);
  return (
    <Screen title="Loyalties" plain background={Colors.LIST_GROUND}>
      <PagedList
        pager={pager}
        empty="No loyalties found"
        renderRow={campaign => <CampaignCard campaign={campaign} />}
      />
    </Screen>
  );
}

function CampaignCard({ campaign }: { campaign: TieredLoyalty }) {
  const { id, name, image, business, ends_at, level } = campaign;
  const end = endOf(ends_at);
  const now = useNow();
  return (
    <Touchable
      aria-label={name}
      onPress={() => router.open('CampaignLoyaltyDetail', { tieredLoyaltyId: id })}
      style={styles.card}
    >
      <Picture source={image} style={styles.picture} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.business}>{business.name}</Text>
        {end !== null && <Line label="Time left" value={timeText(end - now)} />}
        <View style={styles.divider} />
        <Line label="Your tier" value={`Level ${level ?? ''}`} />
      </View>
    </Touchable>
  );
}

function timeText(timeLeft: number): string {
  const [days, hours] = getTimeLeftValues(timeLeft);
  return timeLeft < 0 ? EXPIRED : `${days} Days ${hours} Hours`;
}

const Line = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.line}>
    <Text>{label}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    marginHorizontal: 16,
    marginTop: 16,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  picture: { height: 140 },
  texts: { padding: 14, gap: 4 },
  name: { ...CommonStyles.heeboBold, fontSize: 17 },
  business: { fontSize: 13, color: Colors.GREY_3 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12, paddingVertical: 6 },
  value: CommonStyles.heeboMedium,
  divider: { height: 1, backgroundColor: Colors.GREY_1 },
});
