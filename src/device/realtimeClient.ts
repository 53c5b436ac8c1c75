import type Pusher from 'pusher-js';
import * as pusher from 'pusher-js/react-native';

/** The library's build for React Native has a named export, which is missing in its types. */
export default (pusher as unknown as { Pusher: typeof Pusher }).Pusher;
