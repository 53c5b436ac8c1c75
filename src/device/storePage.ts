import { applicationId } from 'expo-application';
import { Linking, Platform } from 'react-native';
import { AppConfig } from '#/core/platform/config';

const page =
  Platform.OS === 'ios'
    ? `itms-apps://apps.apple.com/app/id${AppConfig.APP_STORE_ID}?mt=8`
    : `market://details?id=${applicationId}`;

/** Opens the application's page in the store, where the user gets the newest version. */
export function openStorePage(): void {
  Linking.openURL(page).catch(() => {});
}
