import { requireOptionalNativeModule } from 'expo';

interface WebPages {
  forget: () => Promise<void>;
}

/** Deletes what web pages have stored on the device, such as sign-ins. */
export function forgetWebPages(): void {
  requireOptionalNativeModule<WebPages>('WebPages')
    ?.forget()
    .catch(() => {});
}
