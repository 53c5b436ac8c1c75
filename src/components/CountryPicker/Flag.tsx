import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '../theme';

/** The table of flags comes with the first one shown. Without it the circle stays grey. */
const FlagPicture = lazy(() => import('./FlagPicture').catch(() => ({ default: () => null })));

interface Props {
  /** The country's two letters. */
  code: string;
  size?: number;
}

/** A country's flag in a circle. */
export function Flag({ code, size = 40 }: Props) {
  return (
    <View style={[styles.circle, { width: size, height: size }]}>
      <Suspense fallback={null}>
        <FlagPicture code={code.toLowerCase()} />
      </Suspense>
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { borderRadius: 1000, overflow: 'hidden', backgroundColor: Colors.GREY_1 },
});
