import { Animated, Easing, StyleSheet } from 'react-native';
import { useEntrance } from '#/components/layout/useEntrance';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

const DURATION = 3000;
/** A number between -1 and 1 that looks random, but is always the same for a seed. */
const scatter = (seed: number) => Math.sin(seed * seed * 12.9);

/** The keyframes of a flight, from 0 to 1: each coin flies up and sideways, then falls faster and faster. */
const moments = [0, 0.15, 0.3, 0.45, 0.6, 0.8, 1];
const flights = Array.from({ length: 18 }, (_, index) => {
  const aside = scatter(index + 1) * 300;
  const up = 1500 + scatter(index + 40) * 500;
  return {
    translateX: moments.map(moment => aside * moment),
    translateY: moments.map(moment => 2400 * moment ** 2 - up * moment),
  };
});

/** One large coin turns and comes to rest while small ones fly out from behind it. */
export function CoinShower() {
  const progress = useEntrance(DURATION, 0, Easing.linear);
  const along = <Value extends number | string>(outputRange: Value[], inputRange = moments) =>
    progress.interpolate({ inputRange, outputRange: outputRange as number[] });

  return (
    <>
      {flights.map(({ translateX, translateY }) => (
        <Animated.View
          key={translateX[1]}
          style={[
            styles.coin,
            styles.small,
            { transform: [{ translateX: along(translateX) }, { translateY: along(translateY) }] },
          ]}
        />
      ))}
      <Animated.View
        style={[
          styles.coin,
          styles.large,
          {
            transform: [
              { perspective: 800 },
              { scale: along([0, 1.15, 1, 1], [0, 0.12, 0.2, 1]) },
              { rotateY: along(['0deg', '900deg', '1080deg', '1080deg'], [0, 0.4, 0.6, 1]) },
            ],
          },
        ]}
      >
        <Text style={styles.name}>Querl$</Text>
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  coin: { backgroundColor: Colors.ACCENT, borderColor: Colors.ACCENT_DARK },
  small: { position: 'absolute', width: 28, height: 28, borderRadius: 14, borderWidth: 4 },
  large: {
    width: 168,
    height: 168,
    borderRadius: 84,
    borderWidth: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { ...CommonStyles.dimboRegular, fontSize: 44 },
});
