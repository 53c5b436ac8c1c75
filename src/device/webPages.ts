import { requireOptionalNativeModule } from 'expo';

interface WebPages {
  forget: () => Promise<void>;
}

/** Forgets what web pages have stored on the device, as who is signed in to them. */
export function forgetWebPages(): void {
  requireOptionalNativeModule<WebPages>('WebPages')
    ?.forget()
    .catch(() => {});
}
