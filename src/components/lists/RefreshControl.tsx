import { RefreshControl as NativeRefreshControl, type RefreshControlProps } from 'react-native';
import { useApp } from '#/core/user/appContext';
import { retryPictures } from '../media/pictureRetries';

/** Pull-to-refresh, for the `refreshControl` of lists and scroll views. */
export function RefreshControl({ onRefresh, ...props }: RefreshControlProps) {
  const { color_main_hex } = useApp().business;
  const refresh = () => {
    retryPictures();
    onRefresh?.();
  };
  return (
    <NativeRefreshControl
      colors={[color_main_hex]}
      tintColor={color_main_hex}
      onRefresh={refresh}
      {...props}
    />
  );
}
