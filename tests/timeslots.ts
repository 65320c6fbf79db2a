/*
 * Covers time slots in the header and on their own page, and two ways of getting a delivery
 * location: after a search without pickup results, and from address suggestions. Reservations are
 * followed by their requests, POST to reserve and DELETE to cancel. The expiry journey controls
 * the clock of the page, so more than an hour passes in moments. The sandbox supplies rejected
 * slots and empty results.
 */
import assert from 'node:assert/strict';
import type { Page, Request } from 'playwright-core';
import { journey, type Shopper } from './harness/journey';
import { expectEventually, waitForSelectorToClose } from './harness/steps';

const SHOPPER: Shopper = { intent: 'pickup', storeId: 312, cart: [{ id: 101, quantity: 2 }] };

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const isReservation = (request: Request, method: string) =>
  request.method() === method && request.url().includes('/cart/reservation');
/**
 * The text of the focused element identifies it, which allows a comparison with a tab or a slot.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.textContent ?? '');

journey('a search without pickup results offers delivery and runs again', async (context) => {
  const { page, sandbox, open } = context;
  sandbox.fail('GET /store_products', 200, 1, { items: [], item_count: 0, available_context_types: ['delivery'] });
  // Contains markup, so the message is only found if the term is shown as plain text.
  const term = '<img src=x onerror=alert(1)> milk';
  await open(`/search?search_term=${encodeURIComponent(term)}`, SHOPPER);
  await page.getByText(`Unavailable for Pickup: ${term}`).waitFor();
  await button(page, 'Switch to Delivery').click();
  const code = page.getByRole('textbox', { name: 'Enter zip code' });
  await code.waitFor();
  // Escape doesn't close this step: a message asks for the code, and the field can still be
  // filled.
  await page.keyboard.press('Escape');
  await page.getByText('Enter a valid Zip code to continue').waitFor();
  // Created only now, so the first search can't satisfy it; it waits for the one that runs again.
  const searching = page.waitForRequest((request) => request.url().includes('/store_products?'));
  await code.fill('27514');
  await code.press('Enter');
  await waitForSelectorToClose(page);
  await searching;
  await button(page, 'Switch to Delivery').waitFor({ state: 'detached' });
  await page.waitForURL(/\/search\?/);
});

journey(
  'time slots opened from the header can’t be selected before the checkout',
  async ({ page, open }) => {
    await open('/404', SHOPPER);
    await page.getByText('Available', { exact: true }).waitFor();
    // Matches a button that names a date and a range of full hours, such as “May 5, 9:00AM -
    // 10:00AM”.
    await button(page, /^\w{3} \d+, \d+:00[AP]M - \d+:00[AP]M$/).click();
    const days = page.getByRole('tab');
    await days.nth(2).click();
    // The arrow key selects the next day and must move the focus along with the selection.
    await page.keyboard.press('ArrowRight');
    await page.getByRole('tab', { selected: true }).and(days.nth(3)).waitFor();
    await expectEventually(() => focused(page), await days.nth(3).textContent());
    await button(page, 'More times').click();
    // The index is zero-based: the focus moves to the seventh slot, so a keyboard user continues
    // there instead of losing the place.
    await expectEventually(() => focused(page), await page.locator('.time-slot').nth(6).textContent());
    assert.equal(await button(page, /^Select /).count(), 0);
  },
  { only: 'desktop', alsoIn: 'newerLooks' },
);

journey(
  'a time slot can be reserved from the header, a taken one is rejected, and the reservation expires',
  async ({ page, sandbox, open }) => {
    // The clock must be installed before the page loads, or its scripts would already use the real
    // timers.
    await page.clock.install();
    await open('/404', SHOPPER);
    await button(page, 'Reserve A Time Slot').click();
    await page.getByRole('tab').nth(2).click();
    const reserving = page.waitForRequest((request) => isReservation(request, 'POST'));
    const rows = page.locator('.time-slot');
    // Read before the click, as the time is needed later to find the header button and the
    // selected slot.
    const time = await rows.nth(1).locator('b').innerText();
    await rows.nth(1).click();
    await reserving;
    // Moves the page's timers on by a second, so that a delayed closing doesn't hold up the
    // journey.
    await page.clock.runFor(1000);
    await waitForSelectorToClose(page);
    await page.getByText('On', { exact: true }).waitFor();

    await button(page, new RegExp(`, ${time}$`)).click();
    // Rejects the next reservation, as if the slot had been taken in the meantime.
    sandbox.fail('POST /cart/reservation', 403);
    await rows.nth(2).click();
    await page.getByText('The time slot you selected is expired. Please try again.').waitFor();
    await expectEventually(() => page.locator('.time-slot [aria-busy=true]').count(), 0);
    // The earlier reservation must survive the rejected attempt.
    await button(page, `Selected ${time}`).waitFor();
    await page.keyboard.press('Escape');
    await page.clock.runFor(1000);
    await waitForSelectorToClose(page);

    // Counts from here, so only cancellations caused by the expiry are included.
    const cancellations: string[] = [];
    page.on('request', (request) => isReservation(request, 'DELETE') && cancellations.push(request.url()));
    // Jumps over 61 minutes, firing due timers at most once. The 90 seconds after it run normally,
    // so repeated timers get their turn and notice the expiry.
    await page.clock.fastForward('01:01:00');
    await page.clock.runFor(90_000);
    await page.getByRole('dialog', { name: 'Reservation Expired.' }).waitFor();
    await button(page, 'Ok').click();
    await button(page, 'Reserve A Time Slot').waitFor();
    // The expired reservation is cancelled once, not again by each later tick or by “Ok”.
    assert.equal(cancellations.length, 1);
  },
  { only: 'desktop', profile: 'reserving' },
);

journey(
  '`/timeslot` opens the page in `redirect` after a reservation',
  async ({ page, open, getPath }) => {
    await open('/timeslot?redirect=/shop/categories/5', SHOPPER);
    // `tap` sends touch events and needs a touch device, which fits a journey that runs only on a
    // phone.
    await page.getByRole('tab').nth(1).tap();
    await page.locator('.time-slot').first().tap();
    await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
    await expectEventually(getPath, '/shop/categories/5');
  },
  { only: 'phone', profile: 'reserving' },
);

journey(
  'a full delivery address can be selected from the suggestions',
  async ({ page, open }) => {
    // The places library loads after the text was typed.
    let release = () => {};
    const isTyped = new Promise<void>((resolve) => {
      release = resolve;
    });
    await page.route('**/maps/api/js*', (route) => isTyped.then(() => route.continue()));
    await open('/');
    await button(page, 'Delivery').click();
    const field = page.getByRole('combobox', { name: 'Enter Address' });
    // Typed key by key while the library is still held back. The suggestions must then appear for
    // this text without another key press.
    await field.pressSequentially('100 west');
    release();
    await page.getByRole('option', { name: /^100 Westwood Drive/ }).click();
    const saving = page.waitForRequest((request) => request.method() === 'PATCH' && /\/context$/.test(request.url()));
    await page.locator('.delivery-search [type=submit]').click();
    await waitForSelectorToClose(page);
    const { street_address, city, deliveryPostalCode } = (await saving).postDataJSON();
    // City and postal code were never typed; they come from the selected suggestion.
    assert.deepEqual([street_address, city, deliveryPostalCode], ['100 Westwood Drive', 'Chapel Hill', '27514']);
  },
  { profile: 'fullAddress' },
);
