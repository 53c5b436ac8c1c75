import { registerRootComponent } from 'expo';
import { App } from './app/App';

// Written out, so that the build for a real platform sees that the gallery can't open and leaves it out.
if (process.env.EXPO_PUBLIC_PLATFORM === 'local' && globalThis.location?.pathname.startsWith('/gallery')) {
  import('./gallery/Gallery').then(({ default: Gallery }) => registerRootComponent(Gallery));
} else {
  registerRootComponent(App);
}
