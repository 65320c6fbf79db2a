/*
 * Runs the shop inside a simulated phone app and checks how it works together with its
 * surroundings. Two journeys control the `phone` object of the page and follow the in-app window,
 * an iframe, through login and checkout. The last one needs no phone: it opens a popup that
 * registers for messages about the cart. The helpers for the store and the login build on each
 * other, since a store is chosen before the login in both app journeys.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { Phone } from '../sandbox/phoneApp/phone';
import { app } from '../sandbox/profiles/app';
import { inAppCheckout } from '../sandbox/profiles/inAppCheckout';
import { sendUntilReply, waitForCart, waitForShopper } from './harness/host';
import { journey } from './harness/journey';
import { expectEventually, waitForSelectorToClose } from './harness/steps';

/**
 * Window of the page that simulates the phone. Callbacks of `page.evaluate` run in the browser,
 * where this type is the only link to the `phone` object.
 */
type AppWindow = Window & { phone: Phone & { pressBack(): void } };

/** Opens a link from outside the app. */
const openLink = (page: Page, link: string) =>
  page.evaluate((url) => (window as unknown as AppWindow).phone.openLink(url), link);

/**
 * Expects the start screen of an app without a store. It returns once the selector has closed, so
 * that the next click can't land on the dialog.
 */
async function chooseFirstStore(page: Page) {
  await page.getByRole('button', { name: 'START ORDERING' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Pickup' }).click();
  await page.getByRole('button', { name: 'Select' }).first().click();
  await waitForSelectorToClose(page);
}

/** Logs in on the retailer's page in the in-app window, which then opens the requested page in the app. */
async function logIn(page: Page) {
  await openLink(page, 'https://www.dunmore.example/account/profile');
  await page.frameLocator('.phone-window iframe').getByRole('link', { name: 'Emma Carter' }).click();
  await waitForShopper(page, 'Emma');
  // The app keeps its route after the `#`, so the path of the opened link shows up there.
  await page.waitForURL('**/#/account/profile');
  await page.getByRole('heading', { name: 'Profile' }).first().waitFor();
}

journey(
  'the phone app: first start, deep link, barcode scan, login, checkout and update',
  async ({ page, open }) => {
    await open('/');
    // A frame locator is resolved at each use, so it can be created before the in-app window
    // exists and also works for later windows.
    const inAppWindow = page.frameLocator('.phone-window iframe');
    await page.getByRole('heading', { name: 'CHOOSE PICKUP OR DELIVERY' }).waitFor();
    await chooseFirstStore(page);

    await openLink(page, 'https://mails.dunmore.example/shop/flyer?utm_source=mail');
    await page.getByRole('heading', { name: 'Weekly Ad' }).waitFor();
    // The back button of the phone must lead from the linked page to the home page instead of
    // leaving the app.
    await page.evaluate(() => (window as unknown as AppWindow).phone.pressBack());
    await page.locator('.home').waitFor();

    await page.getByRole('link', { name: 'Scan Barcode' }).click();
    await page.getByRole('button', { name: 'Scan', exact: true }).click();
    await page.getByRole('button', { name: 'Add to Cart' }).first().click();

    await logIn(page);

    await page.locator('.nav-cart').click();
    // Reach the order minimum.
    for (let count = 0; count < 3; count++) await page.locator('.side-cart .icon-plus').first().click();
    await page.getByRole('button', { name: /checkout/i }).click();
    await inAppWindow.getByRole('button', { name: 'Place order' }).click();
    await inAppWindow.getByRole('heading', { name: 'Thank you for your order!' }).waitFor();
    // This link has two effects, which are checked separately: the app shows its home page, and
    // the in-app window is removed.
    await inAppWindow.getByRole('link', { name: 'Back to the shop' }).click();
    await page.locator('.home').waitFor();
    await page.locator('.phone-window').waitFor({ state: 'detached' });

    // A downloaded update is installed at the next start.
    await page.evaluate(() => {
      const { phone } = window as unknown as AppWindow;
      // Offers a new version. Pausing and resuming then gives the app the occasion to look for it,
      // as if the user had switched apps.
      phone.newVersion = 'v2';
      phone.pause();
      phone.resume();
    });
    // Reloading before the app has called the `updates` plugin could restart it without the new
    // version.
    await page.waitForFunction(() =>
      (window as unknown as AppWindow).phone.pluginCalls.some(([plugin]) => plugin === 'updates'),
    );
    await page.reload();
    await page.locator('.home').waitFor();
    // The parameter makes the app show its version in a text area, which is how the test can read
    // it.
    await openLink(page, 'dunmore://app/?show_app_version_via_deep_link=true');
    await page.waitForFunction(() => document.querySelector('textarea')?.value.includes('codepush: v2'));
  },
  { profile: 'app', only: 'phone' },
);

journey(
  'the phone app opens the web checkout in an in-app window and continues once it is closed',
  async ({ page, open }) => {
    await open('/');
    await chooseFirstStore(page);
    await logIn(page);
    await openLink(page, 'https://www.dunmore.example/product/175');
    await page.getByRole('button', { name: 'Add to Cart' }).first().click();
    // Together with the unit added above, this makes four units.
    for (let count = 0; count < 3; count++) await page.locator('#content .icon-plus').first().click();
    await page.locator('.nav-cart').click();
    await page.getByRole('button', { name: /^Checkout/ }).click();
    const inAppWindow = page.frameLocator('.phone-window iframe');
    await inAppWindow.getByRole('heading', { name: 'Choose pickup location' }).waitFor();
    // Wait until the app has connected to the in-app window.
    await page.waitForFunction(
      () => (document.querySelector('.phone-window iframe') as HTMLIFrameElement).contentWindow?.inAppBrowser,
    );
    // The first step back leads from the pickup location to the cart within the window. The second
    // one, from the cart, closes the window and returns to the app.
    await inAppWindow.locator('.icon-back').first().click();
    await inAppWindow.locator('h1', { hasText: 'Review Cart' }).waitFor();
    await inAppWindow.locator('.icon-back').first().click();
    await page.locator('.phone-window').waitFor({ state: 'detached' });
    await page.locator('.home').waitFor();
  },
  {
    profile: {
      ...app,
      // Later entries win, so the app's settings override those of the in-app checkout. `checkout`
      // comes last and replaces an earlier `checkout` object as a whole. If `app.config` is not a
      // function, `false` is spread, which adds nothing.
      config: (url) => ({
        ...inAppCheckout.config,
        ...(typeof app.config === 'function' && app.config(url)),
        checkout: { openNativeInWebview: true },
      }),
    },
    only: 'phone',
  },
);

journey('a registered popup is notified of cart changes', async ({ page, open }) => {
  await open('/product/175', { intent: 'pickup' });
  const button = page.getByRole('button', { name: 'Add to Cart' }).first();
  await button.waitFor();
  await waitForCart(page, { total: 0, count: 0 });

  // Waiting starts before the popup is opened, so that the event can't be missed.
  const opening = page.waitForEvent('popup');
  // `void` discards the returned window, which can't be passed from the browser to the test.
  await page.evaluate(() => void window.open('/icon.svg'));
  const child = await opening;
  await child.waitForLoadState();
  // Collect the messages that the popup receives.
  await child.evaluate(() => {
    const messages: unknown[] = [];
    Object.assign(window, { messages });
    window.addEventListener('message', ({ data }) => typeof data === 'string' && messages.push(JSON.parse(data)));
    // The popup registers itself with its opener. The listener above is already in place, so the
    // first message isn't lost.
    window.opener.postMessage(JSON.stringify({ module: 'slave', method: 'register' }), window.origin);
  });
  await button.click();
  const firstMessage = await child.waitForFunction(
    () => (window as unknown as { messages: { method: string }[] }).messages[0],
  );
  assert.equal((await firstMessage.jsonValue())?.method, 'addItem');
  // The cart data is requested until the count is 1, as it may follow the message with a delay.
  // `Object` turns a missing cart into an empty object, so that the check is repeated instead of
  // throwing.
  await expectEventually(
    async () => Object((await sendUntilReply(page, 'kovra-get-cart-data', 'kovra-cart-data')).cart).count,
    1,
  );
  await child.close();
});
