import { AppConfig } from '#/core/platform/config';
import { storage } from '#/core/storage/storage';
import type { DeviceInfo } from './deviceInfo';

/** Browsers have no device id, so a random one is created once and stored. */
async function browserId(): Promise<string> {
  const storedId = await storage.read('deviceId');
  if (storedId) return storedId;
  const id = crypto.getRandomValues(new Uint32Array(4)).join('-');
  await storage.write('deviceId', id);
  return id;
}

export async function deviceInfo(): Promise<DeviceInfo> {
  return { id: await browserId(), name: 'Browser', appVersion: AppConfig.APP_VERSION };
}
