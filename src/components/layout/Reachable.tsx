import { Platform, View, type ViewProps } from 'react-native';

const hidden = Platform.OS === 'web' ? { inert: true } : { 'aria-hidden': true };

/**
 * Content that keyboard and screen readers reach only while nothing lies over it. It is always a view of its own:
 * phones leave out those that do nothing, and would put all scenes into another view once they are to be hidden.
 */
export function Reachable({ when, ...props }: ViewProps & { when: boolean }) {
  return <View collapsable={false} {...props} {...(!when && hidden)} />;
}
