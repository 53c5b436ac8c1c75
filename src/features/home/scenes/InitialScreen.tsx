import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Circle, Path, Svg } from 'react-native-svg';
import { Button } from '#/components/Button';
import { Logo } from '#/components/Logo';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { useFrame } from '#/components/layout/useFrame';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { fetchCurrentCountry, mauritius } from '#/core/formats/currentCountry';
import { fetchScenes } from '#/core/navigation/fetchScenes';
import { router } from '#/core/navigation/router';

/** The first scene for users who aren't signed in. It guesses the country, to preselect the dial code. */
export default function InitialScreen() {
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useFrame();
  const logo = Math.min(150, height / 5);
  const [deviceCountry, setDeviceCountry] = useState(mauritius);

  useEffect(() => {
    fetchCurrentCountry().then(setDeviceCountry);
    fetchScenes('login', 'signup');
  }, []);

  return (
    <View style={styles.scene}>
      <StatusIcons on={GROUND} />
      <View style={[styles.picture, { paddingTop: top + height / 14 }]}>
        <Morning />
        <View>
          <Logo name="orvan" width={logo} height={logo} />
        </View>
        <Text role="heading" style={styles.slogan}>
          With us you are Number One
        </Text>
      </View>
      <View style={[styles.actions, { paddingBottom: bottom + 20 }]}>
        <Button
          label="SIGN IN"
          kind="outline"
          color={Colors.WHITE}
          onPress={() => router.open('login', { deviceCountry })}
        />
        <Text style={styles.question}>Don't have an account yet?</Text>
        <Button
          label="JOIN ORVAN"
          onPress={() => router.open('signup', { deviceCountry })}
          style={styles.join}
        />
      </View>
    </View>
  );
}

/** The sun over the dunes. Only the last shape reaches the bottom: others would show as a line there. */
function Morning() {
  return (
    <Svg
      viewBox="0 0 390 546"
      preserveAspectRatio="xMidYMax slice"
      width="100%"
      height="100%"
      style={StyleSheet.absoluteFill}
    >
      <Path d="M0 0 H390 V530 H0 Z" fill="#3a6fc4" />
      <Circle cx={300} cy={390} r={126} fill="#5b8fdd" />
      <Circle cx={300} cy={390} r={90} fill="#8fb6ee" />
      <Circle cx={300} cy={390} r={56} fill={Colors.ACCENT} />
      <Path d="M0 408 C70 340 130 350 196 396 C262 442 320 420 390 366 V530 H0 Z" fill="#e08a4a" />
      <Path d="M0 470 C90 398 170 420 236 458 C300 494 350 476 390 452 V530 H0 Z" fill="#b85f34" />
      <Path d="M0 514 C110 470 250 516 390 492 V546 H0 Z" fill={GROUND} />
    </Svg>
  );
}

const GROUND = '#204c98';

const styles = StyleSheet.create({
  scene: { flex: 1, backgroundColor: GROUND },
  picture: { flex: 7, alignItems: 'center', overflow: 'hidden' },
  slogan: {
    ...CommonStyles.heeboBold,
    fontSize: 22,
    color: Colors.WHITE,
    textAlign: 'center',
    marginTop: 12,
  },
  actions: {
    flex: 3,
    minHeight: 200,
    padding: 20,
    justifyContent: 'center',
    gap: 12,
  },
  question: { fontSize: 15, color: Colors.WHITE, textAlign: 'center', marginTop: 8 },
  join: { borderColor: Colors.WHITE, backgroundColor: 'transparent' },
});
