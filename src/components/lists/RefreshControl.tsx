import { RefreshControl as NativeRefreshControl, type RefreshControlProps } from 'react-native';
import { useApp } from '#/core/appContext';

/** Pulling a list down loads it anew. For the `refreshControl` of lists and scroll views. */
export function RefreshControl(props: RefreshControlProps) {
  const { color_main_hex } = useApp().business;
  return <NativeRefreshControl colors={[color_main_hex]} tintColor={color_main_hex} {...props} />;
}
