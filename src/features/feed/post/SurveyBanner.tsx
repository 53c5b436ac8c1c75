import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { PremiumShield } from '#/components/artwork/PremiumShield';
import { Button } from '#/components/Button';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { isPremiumAccount } from '#/core/user/membership';
import type { FeedSurvey } from '../records';
import { Coin, Reward } from './Querls';

const grounds = {
  poll: ['#0F766E', '#14532D'],
  easy: ['#7C3AED', '#11448d'],
  survey: ['#C2410C', '#9D174D'],
} as const;

/** The banner above a post with a survey. */
export function SurveyBanner({ survey, isEasy }: { survey: FeedSurvey; isEasy: boolean }) {
  const { buttonName, surveyType, rewardAmount, name } = survey;
  const ground =
    buttonName === 'Take Poll' ? 'poll' : buttonName === 'Take Survey' && isEasy ? 'easy' : 'survey';
  return (
    <LinearGradient colors={grounds[ground]} start={[0, 0]} end={[1, 1]} style={styles.banner}>
      <View style={styles.line}>
        <Text style={styles.type}>{`Easy Querl$ ${surveyType}`}</Text>
        <Reward text={`Earn  ${rewardAmount}`} />
      </View>
      <Text style={styles.name}>{name}</Text>
    </LinearGradient>
  );
}

/** Shows premium members their extra reward, and offers the upgrade to others. */
export function PremiumStrip({ survey }: { survey: FeedSurvey }) {
  const isPremium = isPremiumAccount(useApp().account);
  return (
    <View style={[styles.strip, isPremium && styles.low]}>
      <PremiumShield size={isPremium ? 24 : 34} color={Colors.ACCENT} />
      {isPremium ? (
        <>
          <Text style={[styles.offer, styles.texts]}>Premium earns you extra</Text>
          <Text style={styles.offer}>{`+${survey.premiumRewardAmount}`}</Text>
          <Coin size={20} />
        </>
      ) : (
        <>
          <View style={styles.texts}>
            <Text style={styles.offer}>Go Premium Velmo!</Text>
            <Text style={styles.more}>{`Get ${survey.rewardAmount} more Querl$ on this poll`}</Text>
          </View>
          <Button label="UPGRADE" kind="accent" small onPress={() => router.open('comparePremium')} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { gap: 8, padding: 12 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  type: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 14, color: Colors.WHITE },
  name: { ...CommonStyles.heeboBold, fontSize: 17, lineHeight: 23, color: Colors.WHITE },
  strip: {
    width: '90%',
    minHeight: 60,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 14,
    paddingRight: 10,
    borderRadius: 30,
    borderWidth: 1,
    borderColor: Colors.WHITE,
    backgroundColor: Colors.BLACK,
  },
  low: { minHeight: 40 },
  texts: { flex: 1 },
  offer: { ...CommonStyles.heeboMedium, fontSize: 14, color: Colors.WHITE },
  more: { fontSize: 12, lineHeight: 16, color: Colors.WHITE },
});
