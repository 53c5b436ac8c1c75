import { type Browser, expect, type Route, test } from '@playwright/test';
import type { Served } from '../journeys/journey';
import { reshape } from '../journeys/reshape';
import { backgroundRequests, mayBeEmpty, progressMessages, readingPosts, writingGets } from './acts';
import { type Fault, type FaultName, faults, REASON } from './faults';
import { differ, type View } from './view';
import { type SceneAct, Visitor } from './visitor';

/** Names a request by its method and path, without long ids, which may differ the next time. */
const keyOf = (method: string, url: string) =>
  `${method} ${new URL(url).pathname.replace(/(?<=\/)(?=[^/]*[\d@%])[^/]{8,}(?=\/|$)/g, '*')}`;
/** Files, and addresses without a server, like those of `data:` and `blob:`. */
const isFile = (url: string) => /^(?!https?:)|^[^/]+\/\/[^/]+\/(_expo|assets|cdn|local)\//.test(url);
const isWrite = (request: string) =>
  writingGets.test(request) || (!request.startsWith('GET ') && !readingPosts.test(request));

/** How an act goes when nothing fails. */
interface GoodRun {
  sceneAct: SceneAct;
  end: View;
  said: string[];
  errors: Set<string>;
  /** The platform's response to each request, by `keyOf`. */
  answers: Map<string, unknown>;
  /** Whether the act has changed something on the platform. */
  hasWritten: boolean;
}

export async function recordGoodRun(browser: Browser, served: Served, sceneAct: SceneAct): Promise<GoodRun> {
  const visitor = await Visitor.arrive(browser, served, sceneAct);
  const bodies = new Map<string, unknown>();
  visitor.page.on('response', async response => {
    const request = response.request();
    bodies.set(keyOf(request.method(), request.url()), await response.json().catch(() => undefined));
  });
  await visitor.prepare();
  await visitor.clearRecords();
  await visitor.doLastStep();
  await visitor.pass(1500);
  const [end, said, sent] = await Promise.all([visitor.look(), visitor.getMessages(), visitor.getRequests()]);
  await visitor.leave();
  // Requests of the next scene are tested there.
  const own = sent.filter(({ url, scene }) => !isFile(url) && ['', 'splash', sceneAct.scene].includes(scene));
  const keys = own.map(({ method, url }) => keyOf(method, url));
  const answers = new Map(keys.map(key => [key, bodies.get(key)]));
  return { sceneAct, end, said, errors: visitor.errors, answers, hasWritten: keys.some(isWrite) };
}

const withoutLists: FaultName[] = ['null data', 'no lists', 'null for lists'];

export function isFaultPossible(
  { sceneAct: { accepts, press }, answers }: GoodRun,
  request: string,
  name: FaultName,
) {
  const { kind, shape }: Fault = faults[name];
  // Names that are numbers, like 500, become texts as keys of an object.
  if (accepts?.some(accepted => String(accepted) === String(name))) return false;
  if (mayBeEmpty.test(request) && withoutLists.includes(name)) return false;
  // Reading twice is harmless, and the application can't keep browsers from repeating a GET request.
  if (kind === 'lost') return isWrite(request) && !request.startsWith('GET ');
  if (kind === 'twice') return isWrite(request) && press !== undefined;
  if (kind === 'late') return !backgroundRequests.test(request);
  const body = answers.get(request);
  return !shape || (Boolean(body) && reshape(body, shape) !== JSON.stringify(body));
}

interface Trial {
  visitor: Visitor;
  good: GoodRun;
  request: string;
  fault: Fault;
  /** `arm` lets the request fail from now on, and `disarm` ends that. */
  arm: () => Promise<void>;
  disarm: () => Promise<void>;
  /** The requests that the fault has hit. Those without a response wait here for it. */
  held: Route[];
}

/** Whether this request only reads, after another one of the act has changed something. */
function followsWrite({ answers }: GoodRun, request: string): boolean {
  const keys = [...answers.keys()];
  return !isWrite(request) && keys.slice(0, keys.indexOf(request)).some(isWrite);
}

/** Tries a fault in one way, and yields the problems. */
type FaultTest = (trial: Trial) => AsyncGenerator<string, void>;

/** The user waits for the outcome, then tries again. */
const lookAndRetry: FaultTest = async function* (trial) {
  const { visitor, good, request, fault, arm, disarm } = trial;
  await visitor.prepare();
  await arm();
  await visitor.clearRecords();
  const before = visitor.sceneAct.name ? await visitor.look() : null;
  await visitor.doLastStep();
  await visitor.pass((fault.lasts ?? 0) + 5000);
  // A request without a response has been given up by now, and may have been sent again.
  visitor.waitsForResponses = true;
  await visitor.waitUntilQuiet();
  yield* findProblems(trial, before);
  const end = await visitor.look();
  const hasEnded = fault.kind === 'unauthorized' && end.scene === 'login';
  // The platform may have done its work before this fault. A second try would do it again.
  const isDone = (fault.kind === 'shape' && good.hasWritten) || followsWrite(good, request);
  if (hasEnded || isDone || backgroundRequests.test(request) || !differ(end, good.end)) return;
  await disarm();
  const problem = await tryAgain(visitor, good.end, before);
  if (problem) yield `dead end: a second try ${problem}`;
};

const JUNK = /.{0,30}(\b(undefined|NaN|null|Infinity)\b|\[object|Invalid Date).{0,20}/;

async function* findProblems({ visitor, good, request, fault: { kind } }: Trial, before: View | null) {
  const [end, messages] = await Promise.all([visitor.look(), visitor.getMessages()]);
  const said = messages.filter(line => !progressMessages.test(line)).join(' | ');
  const [junk] = `${said} ${end.lines.join(' ')}`.match(JUNK) ?? [];
  if (end.isBlank) yield 'white screen';
  if (end.spinners > good.end.spinners) yield 'endless spinner';
  if (junk && !JUNK.test(good.end.lines.join(' '))) yield `junk on the screen: "${junk}"`;
  if (backgroundRequests.test(request)) return;

  const difference = differ(end, good.end);
  if (!said && difference) yield `silence: ${difference}`;
  if (!isWrite(request) || !before || kind === 'unauthorized') return;
  const isStillThere = end.scene === before.scene;
  // Two fields can have the same name: below the replies there is a second field for comments.
  const lost = before.entries.filter(({ name, value }) => {
    const now = end.entries.filter(entry => entry.name === name);
    return value && now.length > 0 && !now.some(entry => entry.value === value);
  });
  if (isStillThere && difference && lost.length) yield `lost input: ${lost.map(({ name }) => name)}`;
  if (kind === 'shape') return;
  if (!isStillThere && end.scene === good.end.scene) yield `goes on to ${end.scene} although it failed`;
  const successText = good.said.find(line => said.includes(line) && !before.lines.join(' ').includes(line));
  if (successText) yield `failure reported as success: "${successText}"`;
  if (kind === 'refusal' && !said.includes(REASON)) yield `the reason isn't shown, but "${said}"`;
}

/** Tries again where it failed or, if that is gone, from the start. Returns the problem that is left. */
async function tryAgain(visitor: Visitor, good: View, before: View | null): Promise<string> {
  const { name, scene, refill } = visitor.sceneAct;
  await visitor.closeNotices();
  await visitor.waitUntilQuiet();
  for (let turn = 0; before && turn < 3; turn += 1) {
    const now = await visitor.look();
    if (now.scene !== scene || now.dialogs.length <= before.dialogs.length) break;
    await visitor.back();
    await visitor.waitUntilQuiet();
  }
  const canFinish = async () =>
    !visitor.control || ((await visitor.control.isVisible()) && (await visitor.control.isEnabled()));
  const retry = visitor.button('TRY AGAIN');
  if (await retry.isVisible()) {
    await retry.click();
    await visitor.waitUntilQuiet();
    // TRY AGAIN may only have loaded what the last step needs.
    if (name && differ(await visitor.look(), good) && (await canFinish())) await visitor.doLastStep();
  } else if (name) {
    if (refill && (await visitor.look()).scene === scene) await refill(visitor);
    if (!(await canFinish())) {
      await visitor.open(visitor.isSignedOut ? 'InitialScreen' : 'main', undefined, 'reset');
      await visitor.waitUntilQuiet();
      await visitor.goToLastStep();
    }
    await visitor.doLastStep();
  } else if (differ(await visitor.look(), good)) {
    if (scene === 'main') {
      await visitor.tab('Feed').click();
      await visitor.tab('Home').click();
    } else {
      await visitor.back();
      await visitor.waitUntilQuiet();
      if ((await visitor.look()).scene === scene) return 'is not possible: the scene can not be left';
      await visitor.openScene();
    }
  }
  await visitor.waitUntilQuiet();
  await visitor.pass(1500);
  return differ(await visitor.look(), good);
}

const navigationButtons = /^(Back|Close|Home|Feed|Pay|Inbox.*|Wallet|GO BACK)$/;

/** Some unexpected responses only cause problems in the next scene. So this presses the first 14 buttons. */
const pressEverything: FaultTest = async function* ({ visitor, arm }) {
  await visitor.prepare();
  await arm();
  await visitor.doLastStep();
  const start = await visitor.look();
  const names = new Set(start.buttons.filter(name => name && !navigationButtons.test(name)));
  for (const name of [...names].slice(0, 14)) {
    const errors = visitor.errors.size;
    const button = visitor.button(name);
    await button.click({ timeout: 400 }).catch(() => {});
    await visitor.waitUntilQuiet(1500);
    let now = await visitor.look();
    if (now.isBlank) return yield `white screen after "${name}"`;
    if (visitor.errors.size > errors) yield `error after "${name}"`;
    const isOpen = () => now.depth > start.depth || now.dialogs.length > start.dialogs.length;
    for (let turn = 0; turn < 4 && isOpen(); turn += 1) {
      await visitor.pass(1300);
      await visitor.back();
      await visitor.waitUntilQuiet(500);
      now = await visitor.look();
    }
    if (now.scene !== start.scene) await visitor.openScene();
  }
};

/** A record with missing fields has to be shown with the others, and must not hide them. */
const lookPastGaps: FaultTest = async function* ({ visitor, good, arm }) {
  await visitor.prepare();
  await arm();
  await visitor.clearRecords();
  await visitor.doLastStep();
  await visitor.pass(5000);
  const [end, messages] = await Promise.all([visitor.look(), visitor.getMessages()]);
  const [junk] = end.lines.join(' ').match(JUNK) ?? [];
  if (end.isBlank) yield 'white screen';
  if (end.spinners > good.end.spinners) yield 'endless spinner';
  if (end.scene !== good.end.scene) yield `ends in ${end.scene}, not in ${good.end.scene}`;
  if (junk && !JUNK.test(good.end.lines.join(' '))) yield `junk on the screen: "${junk}"`;
  const newMessages = messages.filter(line => !good.said.includes(line));
  if (newMessages.length) yield `hidden by a gap: "${newMessages.join(' | ')}"`;
};

/** Waits for the request. Some aren't sent every time, for example the next page of a list. */
const waitForHeldRequest = (routes: Route[]) =>
  expect
    .poll(() => routes.length)
    .toBeGreaterThan(0)
    .then(
      () => true,
      () => false,
    );

/** The response is slow, and the user has left before it arrives. */
const leaveEarly: FaultTest = async function* ({ visitor, arm, held }) {
  const { scene, leave, blocksLeaving } = visitor.sceneAct;
  await visitor.prepare();
  await arm();
  await visitor.doLastStep();
  if (!(await waitForHeldRequest(held))) return;
  const waiting = await visitor.look();
  const isOnTabs = waiting.scene === 'main' && !waiting.dialogs.length;
  const tab = visitor.top
    .getByRole('tablist', { name: 'Main menu' })
    .getByRole('tab', { selected: false })
    .last();
  const exitButton = leave ? visitor.button(leave) : isOnTabs && tab;
  // A button below a spinner can't be pressed.
  await (exitButton ? exitButton.click({ timeout: 1000 }).catch(() => {}) : visitor.back());
  await visitor.waitUntilQuiet();
  const afterLeaving = await visitor.look();
  // The first "back" may only close a search.
  const hasField = afterLeaving.entries.length === waiting.entries.length;
  if (!differ(afterLeaving, waiting) && afterLeaving.depth === waiting.depth && hasField) {
    if (!blocksLeaving && scene !== 'InitialScreen') yield 'can not be left while it waits for the response';
    return;
  }
  await visitor.pass(30_000);
  visitor.waitsForResponses = true;
  for (const route of held) await route.continue();
  await visitor.waitUntilQuiet();
  await visitor.pass(1500);
  const end = await visitor.look();
  if (end.scene !== afterLeaving.scene || end.depth !== afterLeaving.depth)
    yield `wrong scene: from ${afterLeaving.scene} to ${end.scene}`;
  // Errors are shown wherever the user is by then.
  const newDialogs = end.dialogs.filter(
    name => !afterLeaving.dialogs.includes(name) && !name.startsWith('alertdialog Error'),
  );
  if (newDialogs.length && afterLeaving.scene !== scene)
    yield `a dialog comes up in another place: ${newDialogs}`;
  if (end.spinners > afterLeaving.spinners) yield 'endless spinner';
};

/** Taps again while the first request is still on its way. */
const tapTwice: FaultTest = async function* ({ visitor, arm, held }) {
  await visitor.prepare();
  await arm();
  await visitor.control?.scrollIntoViewIfNeeded();
  const place = await visitor.control?.boundingBox();
  if (!place) return;
  const tap = () => visitor.page.mouse.click(place.x + place.width / 2, place.y + place.height / 2);
  await Promise.all([tap(), tap()]);
  await tap();
  if (!(await waitForHeldRequest(held))) return;
  await visitor.pass(200);
  if (held.length > 1) yield `sent ${held.length} times`;
};

/** The platform does its work, but its response is lost. */
const loseResponse: FaultTest = async function* (trial) {
  const { visitor, request } = trial;
  const [method, path = ''] = request.split(' ');
  await visitor.prepare();
  await visitor.clearRecords();
  const { requests } = visitor.platform.state;
  const before = requests.length;
  visitor.fault({ method, path: path.replace(/\*.*/, '*'), after: true, times: 1 });
  await visitor.doLastStep();
  await visitor.pass(5000);
  await visitor.waitUntilQuiet();
  const { origin } = new URL(visitor.page.url());
  const sent = requests.slice(before).filter(({ method, path }) => keyOf(method, origin + path) === request);
  if (sent.length > 1) yield `sent ${sent.length} times`;
  yield* findProblems(trial, null);
};

const faultTests: Record<Fault['kind'], FaultTest[]> = {
  failure: [lookAndRetry],
  refusal: [lookAndRetry],
  unauthorized: [lookAndRetry],
  shape: [lookAndRetry, pressEverything],
  gaps: [lookPastGaps, pressEverything],
  late: [leaveEarly],
  twice: [tapTwice],
  lost: [loseResponse],
};

/** Lets a request fail, and returns the problems. */
export async function tryFault(
  browser: Browser,
  served: Served,
  good: GoodRun,
  request: string,
  name: FaultName,
): Promise<string[]> {
  const fault: Fault = faults[name];
  const problems = new Set<string>();
  for (const tryOut of faultTests[fault.kind]) {
    // Don't press everything if the act has changed something, or if the same request is tested elsewhere.
    if (tryOut === pressEverything && (good.hasWritten || good.sceneAct.reloads)) continue;
    const visitor = await Visitor.arrive(browser, served, good.sceneAct);
    const held: Route[] = [];
    const isMeant = (url: URL) => request.endsWith(keyOf('', url.href));
    const handle = async (route: Route) => {
      const isOther = route.request().method() !== request.split(' ')[0];
      // After giving up a request, the application may have sent it again by itself.
      if (isOther || (fault.lasts && held.length)) return route.fallback();
      held.push(route);
      visitor.waitsForResponses = Boolean(fault.shape || (fault.respond && !fault.lasts));
      if (fault.respond) return fault.respond(route);
      if (!fault.shape) return;
      const response = await route.fetch();
      const body = reshape(await response.json(), fault.shape);
      // The application may have given up the request by then.
      await route.fulfill({ response, body }).catch(() => {});
    };
    const arm = async () => void (await visitor.page.route(isMeant, handle));
    const disarm = () => visitor.page.unroute(isMeant, handle);
    try {
      for await (const problem of tryOut({ visitor, good, request, fault, arm, disarm, held }))
        problems.add(problem);
    } catch (failure) {
      problems.add(`dead end: ${(failure as Error).message.slice(0, 300)}`);
    }
    for (const error of visitor.errors) if (!good.errors.has(error)) problems.add(error);
    const picture = `${request} ${name}`.replace(/\W+/g, '-');
    if (problems.size) await visitor.page.screenshot({ path: test.info().outputPath(`${picture}.png`) });
    await visitor.leave();
  }
  return [...problems];
}
