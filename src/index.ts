import { registerRootComponent } from 'expo';
import { App } from './app/App';

// Read `process.env` right here: only then can the build for a real platform see that this is never true, and
// leave out the gallery.
if (process.env.EXPO_PUBLIC_PLATFORM === 'local' && globalThis.location?.pathname.startsWith('/gallery')) {
  import('./gallery/Gallery').then(({ default: Gallery }) => registerRootComponent(Gallery));
} else {
  registerRootComponent(App);
}
