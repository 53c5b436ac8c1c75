import { AppConfig } from '#/core/config';
import type { DeviceInfo } from './deviceInfo';

/** A browser has no id of its own: it gets one and keeps it. */
function browserId(): string {
  const held = localStorage.getItem('deviceId');
  if (held) return held;
  const id = crypto.getRandomValues(new Uint32Array(4)).join('-');
  localStorage.setItem('deviceId', id);
  return id;
}

export async function deviceInfo(): Promise<DeviceInfo> {
  return { id: browserId(), name: 'Browser', appVersion: AppConfig.APP_VERSION };
}
