import { Networking } from 'react-native';

declare module 'react-native' {
  /** Its types lack this. */
  const Networking: { clearCookies: (onEnd: (hadAny: boolean) => void) => void };
}

/** Web pages know their users by cookies, which they share with the application's own requests. */
export const forgetWebPages = (): void => Networking.clearCookies(() => {});
