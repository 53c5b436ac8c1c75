import { test as base, expect, type Page } from '@playwright/test';
import { startPlatform } from '../local-platform';
import { makeCertificate } from '../local-platform/certificate';
import { demoPassword, demoPin, demoUsers } from '../local-platform/demoUsers';
import type { Fault } from '../local-platform/faults';
import type { SceneKey } from '../src/core/navigation/scenes';

export { demoPassword, demoUsers, expect };

/** Functions that only a build for the local platform offers. */
interface DevelopmentFunctions {
  router: Record<'open' | 'reset', (key: SceneKey, params?: object) => void>;
  notify: { alert(title: string): void };
}

export type Served = Awaited<ReturnType<typeof startPlatform>>;

/** Values for the card form, by the labels of its fields. */
export const newCard = {
  'CARD NUMBER': '4111 1111 1111 1717',
  'EXPIRY MONTH': '09',
  'EXPIRY YEAR': String(new Date().getFullYear() + 3),
  CVV: '918',
  'CARD NAME': 'Selma N. Nangolo',
};

/** A photo to choose. */
export const picture = {
  name: 'me.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
};

/** How long the splash shows. Journeys skip this time. */
const SPLASH_TIME = 3000;

/** Stops the clock: from here on the application's time only passes when the journey moves it. */
export const stopClock = async (page: Page) =>
  page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000));

export class App {
  constructor(
    readonly page: Page,
    private readonly served: Served,
  ) {}

  /** The platform behind the application: look into its state, or change it. */
  get platform() {
    return this.served.platform;
  }

  /** Opens or restarts the application, up to its splash. */
  async load(): Promise<void> {
    await this.page.goto(this.served.url);
    await this.splash();
  }

  /** Another tab of the same browser. */
  async openTab(): Promise<App> {
    const page = await this.page.context().newPage();
    await page.clock.install();
    return new App(page, this.served);
  }

  /** Opens the samples of a group of shared components. */
  async openGallery(group: string): Promise<void> {
    // Don't wait for everything: some samples show external pages, which may load slowly.
    await this.page.goto(`${this.served.url}/gallery/${group}`, { waitUntil: 'domcontentloaded' });
  }

  /** Waits for the splash or any scene after it, because on a slow machine the splash may be over already. */
  private splash = () => this.page.locator('[data-scene]').first().waitFor();

  async passSplash(): Promise<void> {
    await this.splash();
    await this.page.clock.fastForward(SPLASH_TIME);
  }

  async start(): Promise<void> {
    await this.load();
    await this.passSplash();
  }

  /** Stores a sign-in on the device. */
  async storeSignIn(user: keyof typeof demoUsers): Promise<void> {
    const response = await this.page.request.post(`${this.served.url}/api/v2/user/login`, {
      data: { username: demoUsers[user].email, password: demoPassword },
    });
    const { user: account, token } = await response.json();
    await this.page.addInitScript(
      stored => {
        const isFrame = window !== window.top;
        // Only at the first start: a restart after signing out must not sign the user in again.
        if (isFrame || sessionStorage.getItem('isSignedIn')) return;
        sessionStorage.setItem('isSignedIn', 'true');
        for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, JSON.stringify(value));
      },
      // Skips the introduction, which is shown at the first start on a device.
      { account, token, firstLaunch: false },
    );
  }

  async startAs(user: keyof typeof demoUsers): Promise<void> {
    await this.storeSignIn(user);
    await this.start();
  }

  /** From the next start on there is no camera, so codes are only read when the user types them. */
  async withoutCamera(): Promise<void> {
    await this.page.addInitScript(() => {
      navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('No camera'));
    });
  }

  /**
   * From now on the application may not use the location. Clearing the browser's permission isn't enough: for ten
   * seconds it still returns the last position.
   */
  async refuseLocation(): Promise<void> {
    await this.page.evaluate(() => {
      navigator.geolocation.getCurrentPosition = (_, fail) => fail?.({ code: 1 } as GeolocationPositionError);
    });
  }

  /** From the next start on the device has a hardware keyboard, whose Return key sends forms. */
  async withKeyboard(): Promise<void> {
    await this.page.addInitScript(() => {
      const ask = window.matchMedia.bind(window);
      window.matchMedia = query => ask(query.startsWith('(hover') ? 'all' : query);
    });
  }

  /** Presses a button of the web page that the application shows, as soon as nothing covers it. */
  async pressInPage(name: string): Promise<void> {
    const page = this.page.locator('iframe');
    const button = this.page.frameLocator('iframe').getByRole('button', { name });
    await page.click({ trial: true });
    await button.click({ trial: true });
    const [outer, inner] = [await page.boundingBox(), await button.boundingBox()];
    if (!outer || !inner) throw new Error(`The button "${name}" isn't visible.`);
    // A click on the button itself wouldn't notice that the place of the last tap is covered for a moment.
    await page.click({
      position: { x: inner.x - outer.x + inner.width / 2, y: inner.y - outer.y + inner.height / 2 },
    });
  }

  /** Opens a scene directly by its key. "reset" closes all other scenes. */
  async open(key: SceneKey, params?: object, how: 'open' | 'reset' = 'open'): Promise<void> {
    await this.page.evaluate(
      ([how, key, params]) => (globalThis as unknown as DevelopmentFunctions).router[how](key, params),
      [how, key, params] as const,
    );
  }

  /** Shows an alert that the user doesn't expect, like a late response does. */
  async alert(title: string): Promise<void> {
    await this.page.evaluate(title => {
      (globalThis as unknown as DevelopmentFunctions).notify.alert(title);
    }, title);
  }

  /** Makes requests to an address fail or wait: as many as `times` says, else all until the journey ends. */
  fault(fault: Fault): void {
    this.platform.state.faults.push(fault);
  }

  /**
   * Holds back requests to an address until the returned function is called. A fixed delay would be too short
   * on slow machines.
   */
  async holdBack(url: string | RegExp): Promise<() => void> {
    let release = () => {};
    const released = new Promise<void>(resolve => {
      release = resolve;
    });
    await this.page.route(url, route => released.then(() => route.fallback()));
    return release;
  }

  /** Call it before the application starts. Resolves when its realtime connection works. */
  joinsRealtime(): Promise<void> {
    return new Promise(resolve => {
      this.page.on('websocket', socket =>
        socket.on('framereceived', ({ payload }) => {
          if (String(payload).includes('subscription_succeeded')) resolve();
        }),
      );
    });
  }

  /** The newest one-time code that the platform sent. */
  code(): string {
    return this.platform.state.outbox[0]?.text.match(/\d{4,}/)?.[0] ?? '';
  }

  /** Pays in the checkout scene and returns home. `receipt` names a button to press on the receipt. */
  async payWithCoins(receipt?: string): Promise<void> {
    const checkout = this.scene('checkout');
    await checkout.getByRole('button', { name: 'NO CARD SELECTED, TAP TO ADD' }).click();
    await checkout.getByRole('button', { name: 'My Querl$' }).click();
    await checkout.getByRole('button', { name: /^PAY / }).click();
    const keypad = this.dialog('Security pin');
    for (const digit of demoPin) await keypad.getByRole('button', { name: digit, exact: true }).click();
    await keypad.getByRole('button', { name: 'PAY' }).click();
    if (receipt) await checkout.getByRole('button', { name: receipt }).click();
    await checkout.getByRole('button', { name: 'DONE' }).click();
  }

  /** Fills in the sign-in scene, by number or by e-mail address, and sends it. */
  async signIn(name: string, password = demoPassword): Promise<void> {
    const isEmail = name.includes('@');
    if (isEmail) await this.page.getByRole('radio', { name: 'Sign in with email' }).click();
    await this.page.getByPlaceholder(isEmail ? 'Your email' : 'Your number').fill(name);
    await this.page.getByPlaceholder('Your password').fill(password);
    await this.button('SIGN IN').click();
  }

  /** Fills in the scene that adds a card. */
  async enterCard(): Promise<void> {
    for (const [name, value] of Object.entries(newCard)) await this.field(name).fill(value);
  }

  /** Puts the application into the background for a moment, or as long as `meanwhile` takes. */
  async sendToBackground(meanwhile = async () => {}): Promise<void> {
    for (const state of ['hidden', 'visible']) {
      await this.page.evaluate(state => {
        Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
        document.dispatchEvent(new Event('visibilitychange'));
      }, state);
      if (state === 'hidden') await meanwhile();
    }
  }

  /** Does the same as the back button of a phone. */
  back = () => this.page.keyboard.press('Escape');

  private named = (role: 'button' | 'tab' | 'dialog' | 'textbox') => (name: string | RegExp) =>
    this.page.getByRole(role, { name, exact: typeof name === 'string' });
  button = this.named('button');
  tab = this.named('tab');
  dialog = this.named('dialog');
  field = this.named('textbox');
  text = (text: string | RegExp) => this.page.getByText(text, { exact: typeof text === 'string' });

  /** The scene on top, by its key. */
  scene = (key: string) => this.page.locator(`[data-scene="${key}"]`).last();
}

interface Shared {
  /** Serves the application over HTTP/2, as the production platform may, instead of HTTP/1.1. */
  speaksHttp2: boolean;
  served: Served;
}

/** Starts a platform that serves the application, and stops it after `use`. */
export async function serve(speaksHttp2: boolean, use: (served: Served) => Promise<void>): Promise<void> {
  const certificate = speaksHttp2 ? makeCertificate() : undefined;
  const served = await startPlatform({ site: process.env.SITE, certificate });
  await use(served);
  await served.close();
}

export const test = base.extend<{ app: App }, Shared>({
  speaksHttp2: [false, { scope: 'worker', option: true }],

  served: [({ speaksHttp2 }, use) => serve(speaksHttp2, use), { scope: 'worker' }],

  app: async ({ page, served }, use) => {
    served.platform.reset();
    await page.clock.install();
    await use(new App(page, served));
  },
});
