import { Platform } from 'react-native';
import { report } from '#/core/notices/report';
import { api, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import { path } from '#/core/platform/path';
import { push } from '#/device/push';
import type { DeviceRegistration } from '../records';

/** Registers this device for push notifications. A failure is reported, but the user doesn't see it. */
export function registerDevice(userId: number, token: Token): void {
  const reportFailure = (failure: unknown) => report(failure, { operation: 'register the device' });
  const register = (device_id: string) => {
    const registration: DeviceRegistration = {
      user_id: userId,
      device_id,
      type: Platform.OS,
      app_id: AppConfig.BUSINESS_ID,
    };
    api.post(path`/api/user/adddevice`, token, registration).catch(reportFailure);
  };
  push.start(register).catch(reportFailure);
}
