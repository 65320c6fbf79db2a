/*
 * Walks through complete checkouts in the browser, from the cart or directly from the review page
 * to the confirmation. Most of the control over the server goes through `sandbox`, which holds
 * back, replaces or fails a route while the page is in use. Where a journey checks what was
 * ordered, it starts waiting for the order request, presses the button, waits for the confirmation
 * heading and then inspects the body. Steps of the page are found by their region name, so the
 * helpers depend on accessible names rather than on the structure of the markup.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';
import { CARD_EXPIRY, expectEventually } from './harness/steps';

/**
 * The quantity shows up again in the expected text "48 items", and the expected tip depends on the
 * value of this cart.
 */
const BANANAS = [{ id: 112, quantity: 48 }];
const REVIEW = '/checkout/v2/review';

/** Expired reservation. */
const EXPIRED_RESERVATION = {
  id: 1,
  fulfillment_date: '2026-01-02T00:00:00',
  expiration: '2026-01-01T12:00:00',
  timeslot: { id: 1, from_time: '09:00:00', to_time: '10:00:00', fulfillment_type: 'pickup' },
};

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const step = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
/**
 * Several slots can match, and a click needs a single element, so the last one is taken. The click
 * itself waits until a slot is there.
 */
const chooseTime = (page: Page) =>
  page
    .locator('.time-slot')
    .getByRole('button', { name: /^Select/ })
    .last()
    .click();

/**
 * Call it before the action that sends the request and await the result afterwards, since earlier
 * requests aren't seen. The URL must end with `path`, so one with a query string doesn't match.
 */
const nextRequestBody = async (page: Page, method: string, path: string) =>
  (await page.waitForRequest((request) => request.method() === method && request.url().endsWith(path))).postDataJSON();

/** Presses Tab until an element with this name has the focus, including elements in frames. */
async function tabTo(page: Page, name: RegExp) {
  // The limit turns a missing element into a failure with a message instead of an endless loop.
  for (let count = 0; count < 100; count++) {
    await page.keyboard.press('Tab');
    // While a field inside a frame has the focus, the outer document reports just the frame
    // element, so each frame is asked for its own active element.
    for (const frame of page.frames()) {
      const focused = await frame.evaluate(() => {
        const element = document.activeElement as HTMLInputElement | null;
        // `||` also skips empty strings on the way from label to text. A document without a
        // focused element reports its body with all of its text, so the `^` in the callers'
        // patterns keeps words further inside from matching.
        return element?.ariaLabel || element?.labels?.[0]?.textContent || element?.textContent || '';
      });
      if (name.test(focused.trim())) return;
    }
  }
  assert.fail(`No element named ${name} in the tab order`);
}

journey(
  'a new shopper can place a pickup order with a new card by keyboard',
  async ({ page, open }) => {
    const { keyboard } = page;
    await open('/checkout/cart', { signedIn: 'noah', intent: 'pickup', storeId: 118, cart: BANANAS });
    // Tabbing before the button is rendered could use up the presses of `tabTo`.
    await page.locator('.cart-continue').last().waitFor();
    await tabTo(page, /^Checkout/);
    await keyboard.press('Enter');
    await page.locator('.time-slot').first().waitFor();
    await tabTo(page, /^Select \d/);
    await keyboard.press('Enter');
    const contact = step(page, 'Contact Information');
    await contact.getByLabel('First name').waitFor();
    // No field is selected first: the page itself has to move the focus into the contact step.
    // Enter on the empty form must then show the validation message and leave the focus where
    // typing can start.
    await keyboard.press('Enter');
    await contact.getByText('Please enter your first name').waitFor();
    // The order must match the tab order of the fields. The Tab after the phone number has to land
    // where Enter saves the step.
    for (const text of ['Noah', 'Lee', '9195550111']) {
      await keyboard.type(text);
      await keyboard.press('Tab');
    }
    await keyboard.press('Enter');
    await contact.getByText('919-555-0111').waitFor();
    await tabTo(page, /^Credit Card/);
    await keyboard.press('Space');
    await page.frameLocator('iframe').getByLabel('Card number').waitFor();
    await tabTo(page, /^Card number/);
    // The page marks the card field once it knows about the focus inside the frame, and typing
    // waits for that mark.
    await page.locator('.company-field[data-focus]').waitFor();
    for (const text of ['4242424242424242', CARD_EXPIRY, '123']) {
      await keyboard.type(text);
      await keyboard.press('Tab');
    }
    await keyboard.press('Enter');
    await button(page, 'Expand Section: Payment Method').waitFor();
    // Viewport of a desktop at 400 % zoom, where the header of the next page fills the window.
    await page.setViewportSize({ width: 320, height: 256 });
    await tabTo(page, /^Place Order/);
    const order = nextRequestBody(page, 'POST', '/orders');
    await keyboard.press('Enter');
    const heading = page.getByRole('heading', { name: /^Your order will be ready for pickup/ });
    // The heading must move into the top 100 pixels of the 256 pixel window: 60 passes, 180
    // doesn't. While there is no heading, the fallback of 256 fails the comparison and the polling
    // goes on.
    await expectEventually(async () => ((await heading.boundingBox())?.y ?? 256) < 100, true);
    const { auth_capture, contact_info } = await order;
    assert.equal(auth_capture.payment_instrument.last_four_digits, '4242');
    // The number is displayed as 919-555-0111, but the order carries the digits without dashes.
    assert.deepEqual(contact_info, { first_name: 'Noah', last_name: 'Lee', phone_number: '9195550111' });
    assert.match(await page.locator('#confirmation-order-id').innerText(), /^#\d+$/);
  },
  { profile: 'inAppCheckout', only: 'desktop' },
);

journey(
  'the checkout page shows the order without wrong hints while the payment is loading',
  async ({ page, open, sandbox }) => {
    // The payment request stays open until `release()`, which keeps the page in its loading state
    // for the checks in between.
    const release = sandbox.holdRequest('GET /cart/payment');
    await open(REVIEW, { signedIn: 'emma', intent: 'pickup', storeId: 118, cart: BANANAS, hasTimeslot: true });
    await page.getByText('48 items').waitFor();
    // "hidden" is also fulfilled by an element that doesn't exist. The wait for "48 items" before
    // it makes sure that the order is already displayed.
    await page.getByText('Please select a payment method', { exact: true }).first().waitFor({ state: 'hidden' });
    release();
    await button(page, 'Place Order').first().click();
    await page.getByRole('heading', { name: /^Your order will be ready for pickup/ }).waitFor();
  },
  { profile: 'inAppCheckout', only: 'phone' },
);

journey(
  'a delivery order requires a served address and has delivery instructions and a tip',
  async ({ page, open }) => {
    await open(REVIEW, { signedIn: 'olivia', intent: 'delivery', cart: BANANAS });
    const address = step(page, 'Delivery Address');
    await button(page, 'Add New Address').click();
    await address.getByLabel('Address 1').fill('1 Ice Road');
    await address.getByLabel('City').fill('Nome');
    await address.getByLabel('Select a state').selectOption('NC');
    await address.getByLabel('Zip code').fill('99999');
    await address.getByRole('button', { name: 'Save' }).click();
    await address.getByText("We're sorry, no stores deliver to this address.").waitFor();
    // After the refusal the step must still be open, so that a saved address can be chosen
    // instead.
    await address.getByRole('radio', { name: /Broad Street/ }).check();
    await address.getByRole('button', { name: 'Save' }).click();
    await chooseTime(page);
    const note = step(page, 'Delivery Instructions');
    await note.getByLabel('Leave my order at my door').check();
    await note.getByRole('button', { name: 'Save' }).click();
    await note.getByText('Leave my order at my door').waitFor();
    await page.locator('.cart-summary-tip').getByRole('button', { name: 'Change' }).click();
    await page.getByRole('radio', { name: /^10%/ }).check();
    await button(page, 'Apply').click();
    await page.getByRole('dialog').waitFor({ state: 'hidden' });
    // 10 % shown as $1.20 means a base of about $12.00, so this text changes with the cart or its
    // prices.
    await page.locator('.cart-summary-tip').getByText('$1.20').waitFor();
    await page.getByText('Delivery Fee').waitFor();
    const order = nextRequestBody(page, 'POST', '/orders');
    await button(page, 'Place Order').first().click();
    await page.getByRole('heading', { name: /^Your order will be delivered/ }).waitFor();
    const { delivery_address, leave_unattended } = await order;
    assert.deepEqual([delivery_address.address1, leave_unattended], ['1104 Broad Street', true]);
  },
  { profile: 'inAppCheckout' },
);

journey(
  'an order rejected for its alcohol returns to the cart, and one that requires a new login continues after it',
  async ({ page, sandbox, open, getPath }) => {
    await open(REVIEW, { signedIn: 'emma', intent: 'pickup', storeId: 205, cart: BANANAS });
    await chooseTime(page);
    // Each of the two faults must be used up by the press that follows it, because the last "Place
    // Order" has to succeed.
    sandbox.fail('POST /orders', 400, 1, { error: 40307 });
    await button(page, 'Place Order').first().click();
    await button(page, 'Return to cart').click();
    await page.locator('.cart-continue').last().click();
    sandbox.fail('POST /orders', 403, 1, { error: 40304 });
    await button(page, 'Place Order').first().click();
    await button(page, 'OK').click();
    await page.getByRole('link', { name: /Emma Carter/ }).click();
    await page.getByText('Total', { exact: true }).waitFor();
    // The login has to lead back to the review page, where the order can be placed without
    // choosing another time.
    await expectEventually(getPath, REVIEW);
    await button(page, 'Place Order').first().click();
    await page.locator('#confirmation-order-id').waitFor();
  },
  { profile: 'inAppCheckout' },
);

journey(
  'an error message is not hidden below the header',
  async ({ page, sandbox, open }) => {
    await open(REVIEW, { signedIn: 'emma', intent: 'pickup', storeId: 205, cart: BANANAS, hasTimeslot: true });
    await page.getByText('Total', { exact: true }).waitFor();
    sandbox.fail('POST /cart/validate', 502, 9);
    sandbox.fail('POST /orders', 400);
    await button(page, 'Place Order').click();
    await button(page, 'Ok').click();
    // Comparisons with NaN are false, so a missing notice or heading keeps the polling going
    // instead of passing.
    const topOf = async (selector: string) => (await page.locator(selector).boundingBox())?.y ?? Number.NaN;
    await expectEventually(async () => (await topOf('.checkout-steps-notice')) > (await topOf('h1')), true);
  },
  { profile: 'inAppCheckout', only: 'phone' },
);

journey(
  'a saved step leads to “Place Order”, a step that is closed without saving doesn’t',
  async ({ page, open }) => {
    await open(REVIEW, { signedIn: 'emma', intent: 'pickup', storeId: 205, cart: BANANAS });
    await chooseTime(page);
    await step(page, 'Pickup Time')
      .getByRole('button', { name: /^Expand/ })
      .waitFor();
    const isInView = async () => {
      // The whole button must be inside the window. With a height of 844, a button of 48 at 700
      // ends at 748 and counts, one at 820 ends at 868 and doesn't. The fallback of -1 means not
      // in view.
      const { y, height } = (await button(page, 'Place Order').boundingBox()) ?? { y: -1, height: 0 };
      return y > 0 && y + height < (page.viewportSize()?.height ?? 0);
    };
    await expectEventually(isInView, true);
    // Looking at a completed step doesn't move the page.
    const contact = step(page, 'Contact Information');
    await contact.getByRole('button', { name: /^Expand/ }).click();
    await contact.getByRole('button', { name: /^Close/ }).click();
    await contact.getByRole('button', { name: /^Expand/ }).waitFor();
    // Checked once without polling, after the wait for "Expand" has shown that the step is closed
    // again.
    assert.equal(await isInView(), false);
    await contact.getByRole('button', { name: /^Expand/ }).click();
    await contact.getByRole('button', { name: 'Save' }).click();
    await expectEventually(isInView, true);
  },
  { profile: 'inAppCheckout', only: 'phone' },
);

journey(
  'the older checkout requires a new time slot after the first has expired, and accepts cash',
  async ({ page, sandbox, open }) => {
    // The reservation is answered as expired until `endExpiry()` is called. The function creates a
    // new response per request, as a response body can be read just once.
    const endExpiry = sandbox.respondWith('GET /cart/reservation', () => Response.json(EXPIRED_RESERVATION), 9);
    await open('/checkout/cart', { signedIn: 'noah', intent: 'pickup', storeId: 205, cart: BANANAS });
    await page.locator('.cart-continue').last().click();
    await page.getByLabel('First name').fill('Noah');
    await page.getByLabel('Last name').fill('Park');
    await page.getByLabel('Phone Number').fill('9195550199');
    const continueButton = button(page, /Continue$/).last();
    await continueButton.click();
    await page.getByText('Your time slot is expired').waitFor();
    await expectEventually(() => continueButton.isDisabled(), true);
    // Must come before the new slot is chosen, or the page would go on receiving the expired
    // reservation.
    endExpiry();
    await chooseTime(page);
    await page.getByText('Your time slot will expire in').waitFor();
    await continueButton.click();
    await button(page, 'Cash').click();
    await button(page, 'Place Order').last().click();
    await page.getByRole('heading', { name: 'Your Order Has Been Submitted' }).waitFor();
    await expectEventually(() => page.locator('.progress-indicator li').count(), 4);
  },
  { profile: 'olderCheckout' },
);

journey(
  'the checkout opens without layout shifts',
  async ({ page, open }) => {
    // Has to be registered before `open`, because init scripts run ahead of the page's own scripts
    // on later navigations. Each new document starts again at 0.
    await page.addInitScript(() => {
      const layoutShift = { sum: 0 };
      Object.assign(window, { layoutShift });
      new PerformanceObserver((list) => {
        for (const entry of list.getEntries()) layoutShift.sum += (entry as PerformanceEntry & { value: number }).value;
      }).observe({ type: 'layout-shift', buffered: true });
    });
    await open(REVIEW, { signedIn: 'emma', intent: 'pickup', cart: BANANAS });
    await page.getByRole('radio', { name: 'Dunmore Ninth Street' }).waitFor();
    const sum = await page.evaluate(() => (window as unknown as { layoutShift: { sum: number } }).layoutShift.sum);
    // The shifts are added up: 0.04 and 0.03 pass with 0.07, while 0.06 and 0.05 fail with 0.11.
    assert.ok(sum < 0.1, `The layout shift is ${sum}`);
  },
  { profile: 'inAppCheckout' },
);
