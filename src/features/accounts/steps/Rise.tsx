import type { ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { useEntrance } from '#/components/layout/useEntrance';

const STAGE = 400;
const LAST_STAGE = 500;

interface Props {
  /** When the animation starts: each stage follows the one before it. The first is 0. */
  stage: number;
  isLast?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Animates its content on entrance: it moves up and fades in. */
export function Rise({ stage, isLast = false, style, children }: Props) {
  const entrance = useEntrance(isLast ? LAST_STAGE : STAGE, stage * STAGE);
  const translateY = entrance.interpolate({ inputRange: [0, 1], outputRange: [70, 0] });
  return (
    <Animated.View style={[style, { opacity: entrance, transform: [{ translateY }] }]}>
      {children}
    </Animated.View>
  );
}
