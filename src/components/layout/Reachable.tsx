import { Platform, View, type ViewProps } from 'react-native';

const hidden = Platform.OS === 'web' ? { inert: true } : { 'aria-hidden': true };

/**
 * Content that the keyboard and screen readers can reach only while `when` is true. Without `collapsable={false}`
 * phones would create the native view only when it hides its content, and then move all of the content into it.
 */
export function Reachable({ when, ...props }: ViewProps & { when: boolean }) {
  return <View collapsable={false} {...props} {...(!when && hidden)} />;
}
