import { demoUsers } from '../local-platform/demoUsers';
import { type App, expect, test } from './journey';

const tickets = ({ platform }: App) => platform.state.lottoTickets;

const choose = async (app: App, numbers: (number | string)[]) => {
  for (const name of numbers)
    await app
      .scene('selectNumbers')
      .getByRole('checkbox', { name: String(name), exact: true })
      .click();
};

test('a lottery closes when its countdown ends, and a bought ticket can be opened', async ({ app }) => {
  await app.startAs('selma');
  await app.open('lotto');
  const play = app.button('Play Quick Draw');
  await expect(app.page.getByRole('listitem', { name: 'Quick Draw' })).toContainText(/0Days 0h 0m \d+s/);
  await expect(play).toBeEnabled();
  await app.page.clock.runFor(60_000);
  await expect(app.page.getByRole('listitem', { name: 'Quick Draw' })).toContainText('0Days 0h 0m 0s');
  await expect(play).toBeDisabled();

  app.fault({ path: '/api/v1/lotto/ticket/*', status: 500, times: 1 });
  await app.tab('My History').click();
  await app.button(/^Power Five/).click();
  await app.button('TRY AGAIN').click();
  await expect(app.text('QUICK PICK')).toBeVisible();
  await expect(app.text('REF LM700099')).toBeVisible();
});

test('a ticket with three lines is filled in, reserved once and paid', async ({ app }) => {
  await app.startAs('selma');
  await app.open('lotto');
  await app.button('Play Power Five').click();
  const builder = app.scene('playLotto');
  await expect(app.button('PLAY NOW!')).toBeDisabled();
  await app.button('One line more').click();
  await app.button('One line more').click();
  await builder.getByRole('checkbox').click();
  await expect(builder).toContainText('N$ 10.00');
  await expect(builder).toContainText('N$ 30.00');

  await app.button('Select numbers for game 1').click();
  await choose(app, [45, 3, 14, 27, 9, 14, 30]);
  await choose(app, [1]);
  await expect(app.text('You already selected 5 numbers')).toBeVisible();
  await app.button('OK').click();
  await app.back();
  await expect(app.text('Please select 5 balls and 1 power balls')).toBeVisible();
  await app.button('OK').click();
  await choose(app, ['Power ball 9']);
  await app.back();
  await expect(app.button('Game 1: 45, 3, 27, 9 and 30, power ball 9')).toBeVisible();

  const before = tickets(app).length;
  await app.button('PLAY NOW!').click();
  await expect(app.text('You only selected 0 out of 5 numbers for Game 2')).toBeVisible();
  await app.button('OK').click();
  expect(tickets(app)).toHaveLength(before);
  for (const game of [2, 3]) {
    await app.button(`Select numbers for game ${game}`).click();
    await app.button('QUICK PICK').click();
    await app.button('Back').click();
  }
  app.fault({
    path: '/api/v1/lotto/ticket/reserve',
    body: { success: false, message: 'Not today.' },
    times: 1,
  });
  await app.button('PLAY NOW!').click();
  await expect(app.text('Not today.')).toBeVisible();
  await app.button('OK').click();
  await app.button('PLAY NOW!').dblclick();

  const summary = app.scene('gameSummary');
  await expect(summary).toContainText('Lottery: Power Five, Plus 1');
  expect(tickets(app)).toHaveLength(before + 1);
  await expect(app.button('CONTINUE TO CHECKOUT')).toBeDisabled();
  await app.page.getByRole('checkbox').click();
  await app.page.getByRole('link', { name: 'Terms and Conditions' }).press('Enter');
  // Above a ticket that isn't paid yet, the phone's back button closes nothing.
  await app.back();
  await expect(app.scene('web')).toBeVisible();
  await app.button('Close').click();
  await app.button('CONTINUE TO CHECKOUT').click();
  await app.payWithCoins();
  await expect(app.scene('main')).toContainText('1,204.50');

  await app.open('lotto');
  await app.tab('My History').click();
  await app
    .button(/^Power Five/)
    .first()
    .click();
  await expect(app.page.getByRole('img', { name: '45, 3, 27, 9 and 30, power ball 9' })).toBeVisible();
  expect(tickets(app)[0]).toMatchObject({
    user_id: demoUsers.selma.id,
    lines: [{ quickpick: 0 }, { quickpick: 1 }, {}],
  });
});

test('a small phone shows a large jackpot completely', async ({ app, page }) => {
  await app.startAs('selma');
  await app.open('lotto');
  const jackpot = app.text('N$ 120,000,000.00');
  const cut = () =>
    jackpot.evaluate(line => {
      const letters = document.createRange();
      letters.selectNodeContents(line);
      return letters.getBoundingClientRect().width - line.getBoundingClientRect().width;
    });
  for (const width of [320, 360]) {
    await page.setViewportSize({ width, height: 740 });
    await expect.poll(cut).toBeLessThan(0.1);
  }
});

test("leaving an unfinished ticket asks first, also with the browser's Back button", async ({ app }) => {
  await app.startAs('selma');
  await app.open('lotto');
  await app.button('Play Desert Six').click();
  await app.button('Select numbers for game 1').click();
  await app.button('QUICK PICK').click();
  await app.page.goBack();
  const game = app.button(/^Game 1: /);
  await expect(game).toBeVisible();
  await app.page.goBack();
  await expect(app.text('All your selected numbers will be gone')).toBeVisible();
  await app.button('Cancel').click();
  await app.button('PLAY NOW!').click();
  await expect(app.scene('gameSummary')).toContainText('Total Cost: 5.00');
  await app.page.goBack();
  await app.button('Back').click();
  await expect(game).toBeVisible();
  await app.button('Back').click();
  await app.button('Yes').click();
  await expect(app.scene('playLotto')).toHaveCount(0);
  await app.button('Play Desert Six').click();
  await expect(app.button('Select numbers for game 1')).toBeVisible();
});

test('the summary shows the new ticket, even if the response for an abandoned one comes later', async ({
  app,
}) => {
  const held: (() => void)[] = [];
  const address = '**/api/v1/lotto/ticket/reserve';
  await app.page.route(address, async route => {
    await new Promise<void>(release => held.push(release));
    await route.fallback();
  });
  const playAndGoBack = async (lottery: string, requests: number) => {
    await app.button(`Play ${lottery}`).click();
    await app.button('Select numbers for game 1').click();
    await app.button('QUICK PICK').click();
    await app.button('Back').click();
    await app.button('PLAY NOW!').click();
    await expect.poll(() => held.length).toBe(requests);
    await app.button('Back').click();
  };
  await app.startAs('selma');
  await app.open('lotto');
  await playAndGoBack('Power Five', 1);
  await app.button('Yes').click();
  await playAndGoBack('Desert Six', 2);
  for (const release of held.reverse()) {
    const response = app.page.waitForResponse(address);
    release();
    await response;
  }
  await app.button('Cancel').click();
  await expect(app.scene('gameSummary')).toContainText('Lottery: Desert Six');
});

test('a ticket keeps its numbers if a link leads to another one meanwhile', async ({ app }) => {
  await app.startAs('selma');
  await app.open('lotto');
  await app.button('Play Desert Six').click();
  await app.button('Select numbers for game 1').click();
  await choose(app, [1, 2, 3, 4, 5, 6]);
  await app.button('Back').click();
  await app.open('lotto');
  await app.button('Play Power Five').last().click();
  await expect(
    app.scene('playLotto').getByRole('button', { name: 'Select numbers for game 1' }),
  ).toBeVisible();
  await app.button('Back').last().click();
  await app.button('Yes').click();
  await app.button('Back').last().click();
  await expect(app.button('Game 1: 1, 2, 3, 4, 5 and 6')).toBeVisible();
});
