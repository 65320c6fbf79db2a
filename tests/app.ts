import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { Phone } from '../sandbox/phoneApp/phone';
import { app } from '../sandbox/profiles/app';
import { inAppCheckout } from '../sandbox/profiles/inAppCheckout';
import { sendUntilReply, waitForShopper, waitForCart } from './harness/host';
import { journey } from './harness/journey';
import { waitForSelectorToClose, expectEventually } from './harness/steps';

type AppWindow = Window & { phone: Phone & { pressBack(): void } };

/** What happens on the phone outside the app. */
const openLink = (page: Page, link: string) =>
  page.evaluate((url) => (window as unknown as AppWindow).phone.openLink(url), link);

async function chooseFirstStore(page: Page) {
  await page.getByRole('button', { name: 'START ORDERING' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Pickup' }).click();
  await page.getByRole('button', { name: 'Select' }).first().click();
  await waitForSelectorToClose(page);
}

/** At the retailer's page, which opens over the app and leads back to where he wanted to be. */
async function signIn(page: Page) {
  await openLink(page, 'https://www.dunmore.example/account/profile');
  await page.frameLocator('.phone-window iframe').getByRole('link', { name: 'Emma Carter' }).click();
  await waitForShopper(page, 'Emma');
  await page.waitForURL('**/#/account/profile');
  await page.getByRole('heading', { name: 'Profile' }).first().waitFor();
}

journey(
  'a day with the app: its first start, a link, a scan, the sign-in, the checkout and an update',
  async ({ page, open }) => {
    await open('/');
    const over = page.frameLocator('.phone-window iframe');
    await page.getByRole('heading', { name: 'CHOOSE PICKUP OR DELIVERY' }).waitFor();
    await chooseFirstStore(page);

    await openLink(page, 'https://mails.dunmore.example/shop/flyer?utm_source=mail');
    await page.getByRole('heading', { name: 'Weekly Ad' }).waitFor();
    await page.evaluate(() => (window as unknown as AppWindow).phone.pressBack());
    await page.locator('.home').waitFor();

    await page.getByRole('link', { name: 'Scan Barcode' }).click();
    await page.getByRole('button', { name: 'Scan', exact: true }).click();
    await page.getByRole('button', { name: 'Add to Cart' }).first().click();

    await signIn(page);

    await page.locator('.nav-cart').click();
    // There is a least sum.
    for (let more = 0; more < 3; more++) await page.locator('.side-cart .icon-plus').first().click();
    await page.getByRole('button', { name: /checkout/i }).click();
    await over.getByRole('button', { name: 'Place order' }).click();
    await over.getByRole('heading', { name: 'Thank you for your order!' }).waitFor();
    await over.getByRole('link', { name: 'Back to the shop' }).click();
    await page.locator('.home').waitFor();
    await page.locator('.phone-window').waitFor({ state: 'detached' });

    // A new version waits for the next start.
    await page.evaluate(() => {
      const { phone } = window as unknown as AppWindow;
      phone.newVersion = 'v2';
      phone.leave();
      phone.comeBack();
    });
    await page.waitForFunction(() =>
      (window as unknown as AppWindow).phone.asked.some(([plugin]) => plugin === 'updates'),
    );
    await page.reload();
    await page.locator('.home').waitFor();
    await openLink(page, 'dunmore://app/?show_app_version_via_deep_link=true');
    await page.waitForFunction(() => document.querySelector('textarea')?.value.includes('codepush: v2'));
  },
  { profile: 'app', only: 'phone' },
);

journey(
  'the app opens the web shop’s checkout over it, and goes on where the shopper leaves that',
  async ({ page, open }) => {
    await open('/');
    await chooseFirstStore(page);
    await signIn(page);
    await openLink(page, 'https://www.dunmore.example/product/175');
    await page.getByRole('button', { name: 'Add to Cart' }).first().click();
    for (let more = 0; more < 3; more++) await page.locator('#content .icon-plus').first().click();
    await page.locator('.nav-cart').click();
    await page.getByRole('button', { name: /^Checkout/ }).click();
    const over = page.frameLocator('.phone-window iframe');
    await over.getByRole('heading', { name: 'Choose pickup location' }).waitFor();
    // The app follows the shopper from there on.
    await page.waitForFunction(
      () => (document.querySelector('.phone-window iframe') as HTMLIFrameElement).contentWindow?.inAppBrowser,
    );
    await over.locator('.icon-back').first().click();
    await over.locator('h1', { hasText: 'Review Cart' }).waitFor();
    await over.locator('.icon-back').first().click();
    await page.locator('.phone-window').waitFor({ state: 'detached' });
    await page.locator('.home').waitFor();
  },
  {
    profile: {
      ...app,
      config: (url) => ({
        ...inAppCheckout.config,
        ...(typeof app.config === 'function' && app.config(url)),
        checkout: { openNativeInWebview: true },
      }),
    },
    only: 'phone',
  },
);

journey('other windows of the shop share its cart', async ({ page, open }) => {
  await open('/product/175', { intent: 'pickup' });
  const button = page.getByRole('button', { name: 'Add to Cart' }).first();
  await button.waitFor();
  await waitForCart(page, { total: 0, count: 0 });

  const opening = page.waitForEvent('popup');
  await page.evaluate(() => void window.open('/icon.svg'));
  const child = await opening;
  await child.waitForLoadState();
  // It keeps what it hears.
  await child.evaluate(() => {
    const heard: unknown[] = [];
    Object.assign(window, { heard });
    window.addEventListener('message', ({ data }) => typeof data === 'string' && heard.push(JSON.parse(data)));
    window.opener.postMessage(JSON.stringify({ module: 'slave', method: 'register' }), window.origin);
  });
  await button.click();
  const heard = await child.waitForFunction(() => (window as unknown as { heard: { method: string }[] }).heard[0]);
  assert.equal((await heard.jsonValue())?.method, 'addItem');
  await expectEventually(async () => Object((await sendUntilReply(page, 'kovra-get-cart-data', 'kovra-cart-data')).cart).count, 1);
  await child.close();
});
