import decodeQR from 'qr/decode.js';
import { type App, demoUsers, expect, test } from './journey';

const { selma, johannes } = demoUsers;
const LIST = '**/api/grabvoucher/category/voucherstypelist/**';

async function openVouchers(app: App, user: 'selma' | 'johannes') {
  await app.startAs(user);
  await app.scene('main').getByRole('button', { name: 'Vouchers' }).click();
}

/** Opens the vouchers that a user can redeem at a merchant. */
async function openAtMerchant(app: App) {
  await app.withoutCamera();
  await app.startAs('selma');
  await app.tab('Pay').click();
  await app.field('Code').fill('merchant-2101');
  await app.field('Code').press('Enter');
  await app.button('Redeem').click();
}

const cards = (app: App) => app.scene('vouchers').getByRole('button').filter({ hasText: 'VALID FROM' });

const names = (app: App) => cards(app).evaluateAll(drawn => drawn.map(card => card.ariaLabel));

const card = (app: App, name: string) => app.scene('vouchers').getByRole('button', { name });

const claimsOf = (app: App) =>
  app.platform.state.requests.filter(({ path }) => path === '/api/user-voucher/claim');

const heldBy = (app: App, holder: number | string) =>
  app.platform.state.heldVouchers.filter(voucher => voucher.holder === holder);

/** The button that confirms a redemption. */
const confirmButton = (app: App) =>
  app.page.getByRole('alertdialog', { name: 'REDEEM NOTICE' }).getByRole('button', { name: 'REDEEM' });

/** Reads the QR code on the screen, as a phone would. */
async function readCode(app: App) {
  const picture = await app.page.getByRole('img', { name: 'QR code' }).screenshot({ type: 'png' });
  const { data, width, height } = await app.page.evaluate(async png => {
    const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${png}`)).blob());
    const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d');
    context?.drawImage(bitmap, 0, 0);
    const pixels = context?.getImageData(0, 0, bitmap.width, bitmap.height);
    return { data: [...(pixels?.data ?? [])], width: bitmap.width, height: bitmap.height };
  }, picture.toString('base64'));
  return decodeQR({ data: Uint8Array.from(data), width, height });
}

test('a free voucher is received at once, a paid one after the payment, and a premium one by members only', async ({
  app,
}) => {
  await openVouchers(app, 'johannes');
  await card(app, 'Coffee and a cinnamon roll').click();
  await app.button('GRAB THIS VOUCHER').click();
  await app.button('OK').click();
  await app.tab('Mine').click();
  await expect(card(app, 'Coffee and a cinnamon roll')).toBeVisible();

  await app.tab('Grab').click();
  await app.tab('Trips & stays').click();
  await card(app, 'Sundowner drive for two').click();
  await app.button('GRAB THIS VOUCHER').click();
  await expect(app.scene('checkout')).toContainText('Kalahari Tours');
  await app.back();
  expect(heldBy(app, johannes.id)).toHaveLength(1);

  await app.tab('All').click();
  const premium = app.platform.state.offers.find(({ is_premium }) => is_premium)?.name ?? '';
  await card(app, premium).click();
  await app.button('GRAB THIS VOUCHER').click();
  await expect(app.text('This voucher is available for premium members-only')).toBeVisible();
  const asked = app.platform.state.requests.filter(({ path }) => path.startsWith('/api/grabvoucher/grab/'));
  expect(asked).toHaveLength(2);
});

test('a voucher can be bought with coins, and another one as a gift that the friend finds in the wallet', async ({
  app,
}) => {
  await openVouchers(app, 'selma');
  await app.tab('Food & drink').click();
  await card(app, 'Catch of the day').click();
  await app.button('GRAB THIS VOUCHER').click();
  await app.payWithCoins();
  expect(heldBy(app, selma.id)).toHaveLength(13);

  await app.open('vouchers', { selectedVoucherCategory: 2 });
  await card(app, 'A cake with a name on it').click();
  await app.button('GIFT THIS VOUCHER').click();
  await app.field('Phone number').fill('   ');
  await app.field('Message').fill('Happy birthday!');
  await expect(app.button('NEXT')).toBeDisabled();
  await app.button('Select a contact').click();
  await expect(app.text('No contacts found')).toBeVisible();
  await app.back();
  await app.field('Phone number').fill('081 234 567');
  await app.button('NEXT').click();
  await expect(app.text('Invalid Phone Number')).toBeVisible();
  await app.button('OK').click();
  await app.field('Phone number').fill(' 081 234 5678 ');
  await app.button('NEXT').click();
  await app.payWithCoins();
  expect(app.platform.state.outbox[0]).toMatchObject({
    to: '081 234 5678',
    text: expect.stringContaining('Happy birthday!'),
  });
  await app.open('vouchers', { selectedVoucherCategory: 2 });
  await card(app, 'A cake with a name on it').click();
  await app.button('GIFT THIS VOUCHER').click();
  await expect(app.field('Message')).toHaveValue('');

  await app.open('login', undefined, 'reset');
  await app.signIn(johannes.email);
  await app.scene('main').waitFor();
  await app.open('myVouchers');
  await expect(app.button('A cake with a name on it')).toHaveCount(1);
  await expect(app.text(/^VALID FROM/)).toHaveCount(1);
});

test('each voucher shows its own code, and a double tap redeems it once', async ({ app }) => {
  await openVouchers(app, 'selma');
  await app.tab('Mine').click();
  const [first, second] = heldBy(app, selma.id);
  // The picture of the code can't be loaded at first.
  await app.page.route(`**/qr-${second?.code}`, picture => picture.abort(), { times: 1 });
  await card(app, second?.name ?? '').click();
  await app.button('TRY AGAIN').click();
  await app.page.getByRole('img', { name: 'QR code' }).waitFor();
  await app.back();
  for (const voucher of [second, first]) {
    await card(app, voucher?.name ?? '').click();
    await expect(async () => expect(await readCode(app)).toBe(voucher?.code)).toPass();
    if (voucher === second) await app.back();
  }
  await app.button('REDEEM').dblclick();
  expect(claimsOf(app)).toHaveLength(0);
  await confirmButton(app).dblclick();
  await app.button('DONE').click();
  await expect(card(app, first?.name ?? '')).toHaveCount(0);
  expect(claimsOf(app)).toHaveLength(1);
});

test('the message about a redeemed voucher names it, even if the user looks at another one by then', async ({
  app,
}) => {
  await app.startAs('selma');
  await app.open('myVouchers');
  const [first, second] = heldBy(app, selma.id).map(({ name }) => name);
  const shown = (name = '') => app.scene('myVouchers').getByRole('button', { name });
  app.fault({ path: '/api/user-voucher/claim', delay: 1500, times: 1 });
  await shown(first).click();
  await app.button('REDEEM').click();
  await confirmButton(app).click();
  await app.back();
  await shown(second).click();
  const notice = app.page.getByRole('alertdialog', { name: 'Success!' });
  await expect(notice).toContainText(`${first}YOUR VOUCHER HAS BEEN REDEEMED!`);
  await notice.getByRole('button', { name: 'DONE' }).click();
  await expect(app.dialog(second ?? '')).toBeVisible();
});

test('a voucher that was redeemed is reported as redeemed even if the response is lost', async ({ app }) => {
  await app.startAs('selma');
  await app.open('myVouchers');
  const [voucher] = heldBy(app, selma.id);
  const shown = app.scene('myVouchers').getByRole('button', { name: voucher?.name });
  app.fault({ path: '/api/user-voucher/claim', after: true, times: 1 });
  await shown.click();
  await app.button('REDEEM').click();
  await confirmButton(app).click();
  await expect(app.text('YOUR VOUCHER HAS BEEN REDEEMED!')).toBeVisible();
  await app.button('DONE').click();
  await expect(shown).toHaveCount(0);
  await expect(app.button('REDEEM')).toHaveCount(0);
});

test('redeeming a voucher at a merchant asks first', async ({ app }) => {
  await openAtMerchant(app);
  const cake = app.button('A cake with a name on it');
  await cake.click();
  await app.button('CANCEL').click();
  await cake.click();
  await app.button('REDEEM').click();
  await app.button('DONE').click();
  await expect(app.text('No vouchers found')).toBeVisible();
  expect(heldBy(app, selma.id).filter(({ is_claimed }) => is_claimed)).toHaveLength(1);
});

test('the result of redeeming a voucher is shown even if the user has left the merchant', async ({ app }) => {
  await openAtMerchant(app);
  await app.button('A cake with a name on it').click();
  app.fault({ path: '/api/user-voucher/claim', delay: 3000 });
  await app.button('REDEEM').click();
  await app.back();
  await expect(app.dialog('Redeem Vouchers')).toHaveCount(0);
  await expect(app.text('Your voucher has been redeemed: A cake with a name on it')).toBeVisible();
});

test('quick changes of kind and category never mix their vouchers, and search and scrolling reach every page', async ({
  app,
}) => {
  await openVouchers(app, 'selma');
  await app.page.route(LIST, async route => {
    // The responses to the first requests come last.
    const isFirst = route.request().url().endsWith('/GRABVOUCHER');
    await new Promise(resolve => setTimeout(resolve, isFirst ? 600 : 50));
    await route.continue();
  });
  await app.tab('Gift').click();
  await app.tab('Grab').click();
  await app.tab('Gift').click();
  await app.tab('Wellness').click();
  await expect(card(app, 'A first-aid kit')).toBeVisible();
  await app.page.waitForTimeout(700);
  const { offers } = app.platform.state;
  const wellness = offers.filter(({ category_id }) => category_id === 13).map(({ name }) => name);
  expect((await names(app)).sort()).toEqual(wellness.sort());

  await app.tab('All').click();
  const last = offers.filter(({ is_gift }) => is_gift).at(-1)?.name ?? '';
  await app.button('Search').click();
  await app.page.getByPlaceholder('Search...').fill(last.toUpperCase());
  await expect(card(app, last)).toBeVisible();
  await app.button('End the search').click();
  await app.button('Search').click();
  await expect(async () => {
    await cards(app).last().scrollIntoViewIfNeeded();
    expect(await names(app)).toContain(last);
  }).toPass({ intervals: [50] });
  // The list was scrolled down, but the results of a search show from the top.
  await app.page.getByPlaceholder('Search...').fill('e');
  await expect(cards(app).first()).toBeInViewport();
});

test("vouchers don't move when the categories load late", async ({ app }) => {
  const release = await app.holdBack('**/categories/get?**');
  await openVouchers(app, 'selma');
  const first = app.scene('vouchers').getByRole('button').filter({ hasText: 'VALID FROM' }).first();
  const before = await first.boundingBox();
  release();
  await app.tab('Food & drink').waitFor();
  expect(await first.boundingBox()).toEqual(before);
});
