import { setTimeout as sleep } from 'node:timers/promises';
import type { Browser, Locator, Page } from '@playwright/test';
import { App, type Served } from '../journeys/journey';
import { sceneSamples } from '../journeys/sceneSamples';
import type { SceneKey } from '../src/core/navigation/scenes';
import { type Act, params, signedOutScenes } from './acts';
import { lookAround, type View, watch } from './view';

export type Name = string | RegExp;

/** An act in its scene. Without a name the scene is only opened. */
export interface SceneAct extends Act {
  scene: SceneKey;
  name?: string;
}

/** These scenes open by themselves. */
const startScenes: SceneKey[] = ['main', 'InitialScreen', 'splash'];

/** A user who carries out an act, in a fresh browser and platform. `button` etc. search the topmost scene. */
export class Visitor extends App {
  readonly errors = new Set<string>();
  readonly isSignedOut: boolean;
  private readonly isStartScene: boolean;

  private constructor(
    page: Page,
    served: Served,
    readonly sceneAct: SceneAct,
  ) {
    super(page, served);
    this.isSignedOut = signedOutScenes.includes(sceneAct.scene);
    this.isStartScene = !sceneAct.name && startScenes.includes(sceneAct.scene);
    const note = (text: string) => this.errors.add(text.split('\n')[0]?.slice(0, 200) ?? '');
    page.on('pageerror', ({ message }) => note(`uncaught: ${message}`));
    page.on('crash', () => note('the page crashed'));
    page.on('console', message => {
      const text = message.text();
      const isError =
        message.type() === 'error' && !/^Failed to load resource|WebSocket connection/.test(text);
      if (isError || text.startsWith('draw a scene')) note(`console: ${text}`);
    });
  }

  static async arrive(browser: Browser, served: Served, sceneAct: SceneAct): Promise<Visitor> {
    served.platform.reset();
    const page = await browser.newPage();
    page.setDefaultTimeout(4000);
    await page.clock.install();
    await page.addInitScript(watch);
    const visitor = new Visitor(page, served, sceneAct);
    if (!visitor.isSignedOut) await visitor.storeSignIn('selma');
    sceneAct.before?.(visitor);
    return visitor;
  }

  /** A request may still be under way. Its route would fail when the page closes, and so would the test. */
  async leave(): Promise<void> {
    await this.page.unrouteAll({ behavior: 'ignoreErrors' });
    await this.page.close();
  }

  /** Starts the application and waits for the first scene after the splash. */
  override async start(): Promise<void> {
    await this.load();
    await this.pass(3000);
    await this.page.locator('[data-scene=splash]').waitFor({ state: 'detached' });
    await this.waitUntilQuiet();
  }

  async openScene(): Promise<void> {
    const { scene } = this.sceneAct;
    await this.open(scene, params[scene]?.(this) ?? sceneSamples[scene]);
    await this.waitUntilQuiet();
  }

  /** Starts the application and does everything before the last step. */
  async prepare(): Promise<void> {
    if (this.isStartScene) return;
    await this.start();
    await this.goToLastStep();
    // By then the toasts of these steps are gone.
    await this.pass(3200);
  }

  /** Opens the scene, unless the user is there, and does everything before the last step. */
  async goToLastStep(): Promise<void> {
    const { name, scene, prepare } = this.sceneAct;
    if (!name) return;
    if ((await this.look()).scene !== scene) await this.openScene();
    await prepare?.(this);
    await this.waitUntilQuiet();
  }

  get control(): Locator | undefined {
    const { press } = this.sceneAct;
    if (press === undefined) return undefined;
    return typeof press === 'function' ? press(this) : this.button(press);
  }

  /** Does the step whose requests are tested. */
  async doLastStep(): Promise<void> {
    const { name, act } = this.sceneAct;
    if (this.isStartScene) await this.start();
    else if (!name) await this.openScene();
    else await (act?.(this) ?? this.control?.click());
    await this.waitUntilQuiet();
  }

  pass = (time: number) => this.page.clock.runFor(time);

  /** Whether `waitUntilQuiet` waits for responses. */
  waitsForResponses = true;

  /** Waits until no response is missing. It does so twice, because timers may send more requests. */
  async waitUntilQuiet(timeout = 4000): Promise<void> {
    const isQuiet = () => window.seen.pending <= 0 && !document.querySelector('[data-testid=arriving]');
    for (let turn = 0; turn < 2; turn += 1) {
      if (this.waitsForResponses)
        await this.page.waitForFunction(isQuiet, undefined, { timeout, polling: 20 }).catch(() => {});
      await sleep(60);
      await this.pass(700);
    }
  }

  look = (): Promise<View> => this.page.evaluate(lookAround);
  getMessages = () => this.page.evaluate(() => window.seen.said);
  getRequests = () => this.page.evaluate(() => window.seen.sent);

  /** Deletes the recorded requests and messages. */
  async clearRecords(): Promise<void> {
    if (this.isStartScene) return;
    await this.page.evaluate(() => {
      window.seen.said = [];
      window.seen.sent = [];
    });
  }

  get top(): Locator {
    return this.page.locator('[data-scene]').last();
  }
  private onTop = (role: 'button' | 'tab' | 'textbox' | 'radio') => (name: Name) =>
    this.top.getByRole(role, { name, exact: typeof name === 'string' }).last();
  override button = this.onTop('button');
  override tab = this.onTop('tab');
  override field = this.onTop('textbox');
  radio = this.onTop('radio');
  hint = (text: string) => this.top.getByPlaceholder(text, { exact: true }).last();

  /** Closes all alerts with their last button. */
  async closeNotices(): Promise<void> {
    const alert = this.page.getByRole('alertdialog').last();
    for (let turn = 0; turn < 6 && (await alert.isVisible()); turn += 1) {
      await this.pass(1300);
      await alert
        .getByRole('button')
        .last()
        .click({ timeout: 1500 })
        .catch(() => {});
      await sleep(60);
      await this.pass(200);
    }
  }
}
