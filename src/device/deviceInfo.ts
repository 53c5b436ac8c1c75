import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { Platform } from 'react-native';
import { AppConfig } from '#/core/platform/config';

export interface DeviceInfo {
  /** Stays the same for this application on this device. */
  id: string;
  name: string;
  appVersion: string;
}

/** What payments and purchases send to the platform about the device. */
export async function deviceInfo(): Promise<DeviceInfo> {
  const id =
    Platform.OS === 'android' ? Application.getAndroidId() : await Application.getIosIdForVendorAsync();
  return {
    id: id ?? '',
    name: Device.deviceName ?? Device.modelName ?? '',
    appVersion: Application.nativeApplicationVersion ?? AppConfig.APP_VERSION,
  };
}
