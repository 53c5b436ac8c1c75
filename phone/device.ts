import { request } from 'node:http';
import { jest } from '@jest/globals';
import type { Component, Ref } from 'react';
import { DeviceEventEmitter, Dimensions, NativeModules, View } from 'react-native';
import type { MapViewProps } from 'react-native-maps';
import { WebSocket } from 'ws';

/** Stands in for the native side of a phone, as far as the application uses it. */

const { expo } = globalThis as unknown as {
  expo: { modules: Record<string, object>; SharedObject: new () => object };
};

class NativeResponse extends expo.SharedObject {
  status = -1;
  _rawHeaders: [string, string][] = [];
  content = '';
  async text() {
    return this.content;
  }
  startStreaming() {}
}

interface RequestInit {
  method: string;
  headers: [string, string][];
}

let requestsUnderWay = 0;

export const hasAllResponses = () => requestsUnderWay === 0;

class NativeRequest extends expo.SharedObject {
  constructor(private readonly response: NativeResponse) {
    super();
  }
  start(url: string, { method, headers }: RequestInit, body: Uint8Array | null) {
    requestsUnderWay++;
    const answered = new Promise<void>((resolve, reject) => {
      const sent = request(url, { method, headers: Object.fromEntries(headers) }, async response => {
        const parts: Buffer[] = [];
        for await (const part of response) parts.push(part);
        this.response.content = Buffer.concat(parts).toString();
        this.response.status = response.statusCode ?? 0;
        this.response._rawHeaders = Object.entries(response.headers).map(([name, value]) => [
          name,
          String(value),
        ]);
        resolve();
      });
      sent.on('error', reject).end(body);
    });
    return answered.finally(() => requestsUnderWay--);
  }
  cancel() {}
}

/** The content of the phone's encrypted storage. */
export const secrets = new Map<string, string>();

/** Whether the user grants a permission when the phone asks. */
export const user = { grantsPermissions: true };
const ask = async () => ({
  granted: user.grantsPermissions,
  canAskAgain: true,
  status: user.grantsPermissions ? 'granted' : 'denied',
});

export const leaveApplication = jest.fn();
/** Receives the decision whether a web page may follow a link, with the link's number. */
export const webPages = { shouldStartLoadWithLockIdentifier: jest.fn() };
/** Opens the phone's share sheet. */
export const openShareSheet = jest.fn(async () => ({ action: 'sharedAction' }));
/** Deletes what web pages have stored. */
export const forgetPages = jest.fn(async () => {});
export const push = { optIn: jest.fn(), optOut: jest.fn(), clearAllNotifications: jest.fn() };

/** The phone's address book. */
export const contacts = [
  {
    id: '1',
    fullName: 'Johannes Shikongo',
    phones: [
      { label: 'mobile', number: '+264 81 234 5678' },
      { label: 'home', number: '061 222 333' },
    ],
  },
  {
    id: '2',
    fullName: 'Taxi',
    phones: [
      { label: 'work', number: '061 444 555' },
      { label: 'mobile', number: null },
    ],
  },
  { id: '3', fullName: null, phones: null },
];

/** Every method of this object exists and does nothing. */
const silent = (own: object = {}) =>
  new Proxy(own, { get: (target, name) => Reflect.get(target, name) ?? (() => {}) });

class Player extends expo.SharedObject {
  play() {}
  pause() {}
  async seekTo() {}
}

Object.assign(expo.modules, {
  ExpoAudio: { AudioPlayer: Player, AudioRecorder: Player, setAudioModeAsync: async () => {} },
  ExpoCamera: {
    requestCameraPermissionsAsync: ask,
    getCameraPermissionsAsync: ask,
    requestMicrophonePermissionsAsync: ask,
  },
  ExpoFetchModule: { NativeRequest, NativeResponse },
  ExpoSecureStore: {
    getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
    setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
    deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
  },
  ExpoUpdates: { isEnabled: false },
  ExpoVideo: { VideoPlayer: Player },
  WebPages: { forget: forgetPages },
});

/** The status bar and the navigation bar. The application also draws behind them. */
export const insets = { top: 24, left: 0, right: 0, bottom: 48 };

export interface Window {
  width: number;
  height: number;
  scale: number;
}

/** The windows of a small phone and of a common one. */
const small: Window = { width: 360, height: 640, scale: 2 };
const usual: Window = { width: 1080 / 2.625, height: 2340 / 2.625, scale: 2.625 };
export const windows = [small, usual];

export const resize = (window: Window) => Dimensions.set({ window: { ...window, fontScale: 1 } });
resize(small);

const frame = { x: 0, y: 0, width: small.width, height: small.height };
const modules = {
  DeviceEventManager: { invokeDefaultBackPressHandler: leaveApplication },
  OneSignal: silent({ ...push, requestNotificationPermission: async () => user.grantsPermissions }),
  PermissionsAndroid: {
    shouldShowRequestPermissionRationale: async () => false,
    requestPermission: async () => (await ask()).status,
  },
  RNCDatePicker: silent(),
  RNCTimePicker: silent(),
  RNCMaterialDatePicker: silent(),
  RNCMaterialTimePicker: silent(),
  RNCSafeAreaContext: { getConstants: () => ({ initialWindowMetrics: { frame, insets } }) },
  RNCWebViewModule: silent(webPages),
  ShareModule: { share: openShareSheet },
};
for (const [name, value] of Object.entries(modules)) Object.defineProperty(NativeModules, name, { value });

Object.assign(globalThis, { WebSocket });

// React Native's `View` for tests has no `getBoundingClientRect`.
const nowhere = { left: 0, right: 0, top: 0, bottom: 0 };
Object.assign((View as unknown as typeof Component).prototype, { getBoundingClientRect: () => nowhere });

jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@react-native-community/netinfo', () =>
  jest.requireActual('@react-native-community/netinfo/jest/netinfo-mock'),
);
jest.mock('expo-location/build/ExpoLocation', () => ({
  __esModule: true,
  default: {
    requestForegroundPermissionsAsync: ask,
    getForegroundPermissionsAsync: ask,
    hasServicesEnabledAsync: async () => true,
    getLastKnownPositionAsync: async () => null,
    getCurrentPositionAsync: async () => ({
      coords: { latitude: -22.5609, longitude: 17.0658, accuracy: 10 },
    }),
    // The position can be watched, but it never changes.
    addListener: () => ({ remove() {} }),
    watchPositionImplAsync: async () => {},
    removeWatchAsync: async () => {},
  },
}));

// Stands in for the native map, which is ready at once.
jest.mock('react-native-maps', () => {
  const { createElement, useEffect, useImperativeHandle } =
    jest.requireActual<typeof import('react')>('react');
  const { View } = jest.requireActual<typeof import('react-native')>('react-native');
  const camera = { animateToRegion: jest.fn(), fitToCoordinates: jest.fn() };
  function PhoneMap({ ref, onMapReady, ...map }: MapViewProps & { ref: Ref<typeof camera> }) {
    // The React compiler would add an import, which `jest.mock` doesn't allow in here.
    'use no memo';
    useImperativeHandle(ref, () => camera);
    useEffect(() => onMapReady?.(), [onMapReady]);
    return createElement(View, map);
  }
  return { __esModule: true, default: PhoneMap, Marker: View, Polyline: View, camera };
});
/** The functions that move the map. */
export const { camera } = jest.requireMock<{ camera: Record<'fitToCoordinates', jest.Mock> }>(
  'react-native-maps',
);
jest.mock('expo-contacts', () => ({
  ContactField: {},
  Contact: { getAllDetails: async () => contacts },
}));

export const pressBack = () => DeviceEventEmitter.emit('hardwareBackPress');

export const KEYBOARD = 280;
export const raiseKeyboard = ({ width, height } = small) =>
  DeviceEventEmitter.emit('keyboardDidShow', {
    endCoordinates: { screenX: 0, screenY: height - KEYBOARD, width, height: KEYBOARD },
  });
export const lowerKeyboard = () => DeviceEventEmitter.emit('keyboardDidHide', {});
