import { Platform, View, type ViewProps } from 'react-native';

const hidden = Platform.OS === 'web' ? { inert: true } : { 'aria-hidden': true };

/** Content that keyboard and screen readers reach only while nothing lies over it. */
export function Reachable({ when, ...props }: ViewProps & { when: boolean }) {
  return <View {...props} {...(!when && hidden)} />;
}
