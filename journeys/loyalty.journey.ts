import { type App, expect, test } from './journey';

const passMinutes = (app: App, minutes: number) => app.page.clock.fastForward(minutes * 60_000);

async function payMerchant(app: App, code: string, amount: string) {
  await app.tab('Pay').click();
  await app.field('Code').fill(code);
  await app.field('Code').press('Enter');
  await app.dialog('Please choose an option').getByRole('button', { name: 'Pay' }).click();
  await app.field('ENTER PAYMENT AMOUNT').fill(amount);
  await app.button('CONTINUE TO CHECKOUT').click();
  await app.payWithCoins();
}

test.beforeEach(async ({ app }) => {
  await app.withoutCamera();
  await app.startAs('selma');
});

test('stamp cards can be filtered by category, and a payment adds a stamp', async ({ app }) => {
  await app.scene('main').getByRole('button', { name: 'Loyalty', exact: true }).click();
  const loyalty = app.scene('loyalty');
  const cards = loyalty.getByText(/^You have collected/);
  await expect(cards).toHaveCount(8);
  await app.tab('Food & drink').click();
  await expect(cards).toHaveText(['You have collected 7/10', 'You have collected 0/8']);
  await app.button('Your tenth loaf is free').click();
  await expect(app.dialog('Your tenth loaf is free')).toContainText('You have collected 7/10');
  await app.back();
  await app.button('Close').click();

  await payMerchant(app, 'merchant-2101', '20');
  await app.tab('Wallet').click();
  await app.tab('Loyalties').click();
  await expect(app.button('Your tenth loaf is free')).toContainText('You have collected 8/10');
});

test('the progress on the home screen opens the campaign, and a payment raises it', async ({ app }) => {
  const progress = app.button(/^Spend & climb: /);
  await expect(progress).toHaveAccessibleName('Spend & climb: 25%');
  await progress.click();
  await expect(app.scene('CampaignLoyalty').getByText('Expired!!!')).toHaveCount(1);
  await app.scene('CampaignLoyalty').getByRole('button', { name: 'Bread for a year' }).click();
  const minutes = app.scene('CampaignLoyaltyDetail').getByText('Minutes').locator('..');
  const before = Number.parseInt(await minutes.innerText(), 10);
  await passMinutes(app, 2);
  await expect(minutes).toContainText(String(before - 2));
  await passMinutes(app, before);
  await expect(app.scene('CampaignLoyaltyDetail')).toContainText('Expired!!!');
  await app.back();
  await app.back();

  await payMerchant(app, 'merchant-2101', '150');
  await expect(progress).toHaveAccessibleName('Spend & climb: 35%');
  await app.button('Climb to Gold').click();
  await expect(app.scene('CampaignLoyaltyDetail').getByText('N$525.00')).toBeVisible();
  await app.button('Transaction history').click();
  await expect(app.scene('CampaignLoyaltyHistory').getByRole('listitem').first()).toContainText(
    'Bakery am MarktN$150.00',
  );
});
