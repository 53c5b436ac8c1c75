import type Pusher from 'pusher-js';
import * as pusher from 'pusher-js/react-native';

/** The phones' build exports the class by its name. Its types don't know that. */
export default (pusher as unknown as { Pusher: typeof Pusher }).Pusher;
