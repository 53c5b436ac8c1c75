import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { RemoteImage } from '../media/RemoteImage';
import { Colors } from '../theme';

/** The flags of the application's markets. Most phone numbers need only these, not the table of all flags. */
const marketFlags: Record<string, number> = {
  na: require('flag-icons/flags/1x1/na.svg'),
  mu: require('flag-icons/flags/1x1/mu.svg'),
};

/** The table of all flags loads when another flag is first needed. If that fails, the circle stays grey. */
const OtherFlag = lazy(() => import('./OtherFlag').catch(() => ({ default: () => null })));

interface Props {
  /** The country's two-letter code. */
  code: string;
  size?: number;
}

/** A country's flag in a circle. */
export function Flag({ code, size = 40 }: Props) {
  const marketFlag = marketFlags[code];
  return (
    <View style={[styles.circle, { width: size, height: size }]}>
      {marketFlag ? (
        <RemoteImage source={marketFlag} />
      ) : (
        <Suspense fallback={null}>
          <OtherFlag code={code} />
        </Suspense>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { borderRadius: 1000, overflow: 'hidden', backgroundColor: Colors.GREY_1 },
});
