import { Platform, View, type ViewProps } from 'react-native';

const hidden = Platform.OS === 'web' ? { inert: true } : { 'aria-hidden': true };

/**
 * Content that the keyboard and screen readers can reach only while `when` is true. `collapsable={false}` keeps the
 * native view: phones leave out views without effect, and would have to move all scenes into a new one to hide them.
 */
export function Reachable({ when, ...props }: ViewProps & { when: boolean }) {
  return <View collapsable={false} {...props} {...(!when && hidden)} />;
}
