/*
 * Tests the cart from adding the first item to the finished order, with mouse, touch, keyboard and
 * large text. Most journeys open a category with a prepared cart, act on the page or in the cart
 * panel, and compare the item count on the cart button. Where saving matters, they wait for the
 * server's response and reload the page, since the page shows changes before the server has
 * confirmed them. Such waits are created before the click that triggers the request, otherwise a
 * fast response could be missed.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';
import { expectEventually, isCartUpdate, nextCartResponse } from './harness/steps';

const FRUIT = '/shop/categories/10102';
const BERRIES = '/shop/categories/10103';
const SHOPPER = { intent: 'pickup' } as const;

/**
 * Strings must match the whole name, while regular expressions decide themselves how much they
 * match.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' });
/**
 * The product becomes part of a regular expression, so characters with a special meaning would
 * have to be escaped.
 */
const plusButton = (page: Page, product: string) => button(page, new RegExp(`^Add item ${product}`));
const waitForItemCount = (page: Page, count: number) =>
  page.getByLabel(`Open cart: There are ${count} items`).waitFor();

/** Sends explicit timestamps, so that a busy machine doesn't turn the double tap into two taps. */
async function doubleTap(page: Page, x: number, y: number) {
  const screen = await page.context().newCDPSession(page);
  // The browser protocol expects seconds, not milliseconds. The second tap gets a time 0.15 s
  // after the first, however long the commands take.
  const start = Date.now() / 1000;
  for (const seconds of [0, 0.15]) {
    const timestamp = start + seconds;
    await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }], timestamp });
    await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  }
}

const openCart = async (page: Page) => {
  await page.getByLabel(/^Open cart/).click();
  const panel = page.getByRole('dialog', { name: 'Cart' });
  await panel.waitFor();
  return panel;
};

/** Collects the items of each cart update as "quantity x id". */
function collectUpdates(page: Page) {
  // The returned array keeps growing with later requests, so this has to be called before the
  // first change.
  const updates: string[] = [];
  page.on('request', (request) => {
    if (isCartUpdate(request)) updates.push(formatItems(request.postDataJSON()));
  });
  return updates;
}

/**
 * Two units of product 112 become "2 x 112", several products are separated by commas, and an
 * empty cart gives an empty string.
 */
const formatItems = ({ items }: { items: { store_product: { id: number }; quantity: number }[] }) =>
  items.map(({ store_product, quantity }) => `${quantity} x ${store_product.id}`).join(', ');

/** Reloads the page and returns the items of the cart from the server. */
async function reloadCart(page: Page) {
  const fetched = page.waitForResponse((reply) => reply.request().method() === 'GET' && reply.url().endsWith('/cart'));
  await page.reload();
  const cart = await (await fetched).json();
  await page.getByRole('heading', { level: 1 }).waitFor();
  // Until the loading screen is gone, it could cover the page and intercept the next click.
  await page.locator('.load-app').waitFor({ state: 'detached' });
  return formatItems(cart);
}

journey('added items are shown immediately and survive a reload', async ({ page, sandbox, open, isPhone }) => {
  await open(FRUIT, SHOPPER);
  const updates = collectUpdates(page);
  // While the update is held back, the quantity on the page can't come from the server.
  const release = sandbox.holdRequest('PUT /cart');
  // Waits for two responses in a row, one for each of the two clicks below.
  const second = nextCartResponse(page).then(() => nextCartResponse(page));
  await button(page, 'Add to cart Bananas each').click();
  await plusButton(page, 'Bananas').click();
  await page
    .getByText(isPhone ? '2' : '2 Added', { exact: true })
    .first()
    .waitFor();
  await waitForItemCount(page, 2);
  release();
  await second;
  // The second update contains the new total quantity, not the difference, so a repeated update
  // would not add more units.
  assert.deepEqual(updates, ['1 x 112', '2 x 112']);
  assert.equal(await reloadCart(page), '2 x 112');
  await waitForItemCount(page, 2);
});

journey('decreasing the quantity of the last item removes the product', async ({ page, open }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 1 }] });
  const sent = nextCartResponse(page);
  await button(page, 'Remove item Bananas each').click();
  await button(page, 'Add to cart Bananas each').waitFor();
  // Without this, the reload could overtake the update and still return the item.
  await sent;
  assert.equal(await reloadCart(page), '');
});

journey('a weight can be selected on the page and changed in the cart', async ({ page, open, isPhone }) => {
  await open(BERRIES, SHOPPER);
  // The id is matched by its beginning, which ends with the product number 127.
  const grapes = page.locator('[id^="add-to-cart-button-cart-service-select-item-weight-127"]');
  await grapes.selectOption('2');
  const cart = await openCart(page);
  await cart.getByLabel('Select A Weight').selectOption('4');
  await cart.getByRole('button', { name: 'Close Cart' }).click();
  const shown = page.locator('#content .cart-quantity');
  await expectEventually(async () => (await shown.innerText()).trim(), isPhone ? '4 lb' : '4 lb Added');
  // A weight counts as one item: 4 lb don't make the count 4.
  await waitForItemCount(page, 1);
});

journey(
  'the cart shows the amount needed to reach the order minimum, then the checkout button',
  async ({ page, open }) => {
    // 24 bananas cost $6.00, or $0.25 each, so $4.00 are missing from the minimum of $10.00. The
    // 48 entered below cost $12.00 and bring up the checkout button.
    await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 24 }] });
    const cart = await openCart(page);
    await cart.getByText('Add at least $4.00 to reach the order minimum of $10.00').waitFor();
    await cart.getByRole('button', { name: 'Continue Ordering' }).waitFor();
    await cart.getByRole('textbox', { name: 'Item quantity' }).fill('48');
    await page.keyboard.press('Enter');
    await cart.getByRole('button', { name: 'Go to Checkout ($12.00)' }).waitFor();
  },
  { alsoIn: 'newerLooks' },
);

journey(
  'a guest logs in and orders at the hosted checkout with the same cart and shopping mode',
  async ({ page, open }) => {
    let checkoutRequests = 0;
    page.on('request', (request) => {
      if (request.method() === 'POST' && request.url().endsWith('/trellisco/checkout')) checkoutRequests += 1;
    });
    await open(FRUIT, { intent: 'delivery', storeId: 205, cart: [{ id: 112, quantity: 48 }] });
    const cart = await openCart(page);
    await cart.getByRole('button', { name: /^Go to Checkout/ }).click();
    const emma = page.getByRole('link', { name: /Emma Carter/ });
    await emma.waitFor();
    // The guest is asked to log in first, and no checkout may have been requested by then. After
    // the login, exactly one request is expected.
    assert.equal(checkoutRequests, 0);
    const hostedRequest = page.waitForRequest(/\/hosted\/checkout/);
    await emma.click();
    // The token is sent in the body of a form and consists of three parts separated by dots, as in
    // a JSON Web Token.
    assert.match((await hostedRequest).postData() ?? '', /^auth_token=[^.]+\.[^.]+\.[^.]+$/);
    await page.getByText('Bananas').waitFor();
    await page.getByRole('heading', { name: 'Delivery' }).waitFor();
    assert.equal(checkoutRequests, 1);
    // The double click checks that an impatient shopper still reaches the confirmation.
    await page.getByRole('button', { name: 'Place order' }).dblclick();
    await page.getByText('Thank you for your order!').waitFor();
    await page.getByRole('link', { name: 'Back to the shop' }).click();
    await (await openCart(page)).getByText('There are no products in your cart.').waitFor();
  },
);

journey('reaching the order limit by keyboard keeps the focus in the cart', async ({ page, open }) => {
  // One unit below the limit of 6, so that a single key press reaches it.
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 501, quantity: 5 }] });
  const cart = await openCart(page);
  const add = cart.getByRole('button', { name: /^Add item/ });
  await add.focus();
  await page.keyboard.press('Enter');
  await cart.getByText('Limit of 6 per order').waitFor();
  // The key goes to the focused element. If the focus got lost when the limit was reached, the
  // cart might not receive it and would stay open.
  await page.keyboard.press('Escape');
  await cart.waitFor({ state: 'hidden' });
});

journey('a click outside the open cart menu only closes the menu', async ({ page, open, isPhone }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 3 }] });
  const cart = await openCart(page);
  const menu = page.getByRole('menu');
  await button(page, 'More cart options').click();
  await menu.waitFor();
  // The minus button is a revealing target: if the click got through the open menu, the count
  // would drop from 3 to 2.
  const less = await cart.locator('.icon-minus').boundingBox();
  assert(less);
  // Uses coordinates, because a click on the locator would wait until nothing covers the button.
  // Five pixels lead from the corner into the button.
  await (isPhone ? page.touchscreen.tap(less.x + 5, less.y + 5) : page.mouse.click(less.x + 5, less.y + 5));
  await menu.waitFor({ state: 'detached' });
  await waitForItemCount(page, 3);
});

journey('a note is saved, and removing the last item closes the cart', async ({ page, open }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 3 }] });
  let cart = await openCart(page);
  await cart.getByRole('button', { name: 'Add Note' }).click();
  // No field is selected before typing, so the note field must have received the focus on its own.
  await page.keyboard.type('Green ones');
  const saved = nextCartResponse(page);
  await cart.getByRole('button', { name: 'Save Note' }).click();
  // After saving, the focus must return to the button, which now has a different label.
  await page.waitForFunction(() => document.activeElement?.textContent === 'Edit Note');
  await saved;
  await page.reload();
  cart = await openCart(page);
  await cart.getByText('Green ones').waitFor();
  // One click removes all three units, and the empty cart closes by itself.
  await cart.getByRole('button', { name: 'Remove Bananas each from my cart' }).click();
  await cart.waitFor({ state: 'hidden' });
  await waitForItemCount(page, 0);
});

journey('checkout URLs open the hosted checkout, and “Back” returns to the shop', async ({ page, open }) => {
  await open('/checkout/payment', { ...SHOPPER, signedIn: true, cart: [{ id: 112, quantity: 48 }] });
  await page.getByRole('button', { name: 'Place order' }).waitFor();
  await page.goBack();
  // The cart must survive the trip to the hosted checkout and back.
  await waitForItemCount(page, 48);
  await page.locator('.home').waitFor();
});

journey(
  'a double click on either end of "Add to Cart" adds one item',
  async ({ page, open, isPhone }) => {
    await open(FRUIT, SHOPPER);
    // Clicks at 5% and 95% of the width: at x = 20 and a width of 100, these are 25 and 115. The
    // controls that replace the button may appear under the pointer, and the second click must not
    // trigger them. The total is 1 after the first pass and 2 after the second.
    for (const [count, at] of [0.05, 0.95].entries()) {
      const add = page.getByRole('button', { name: /^Add to cart/ }).first();
      await add.waitFor();
      const { x, y, width, height } = (await add.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
      const place = [x + at * width, y + height / 2] as const;
      await (isPhone ? doubleTap(page, ...place) : page.mouse.dblclick(...place));
      await waitForItemCount(page, count + 1);
    }
  },
  { alsoIn: 'newerLooks' },
);

journey('adding an item at the lower edge of the window does not scroll the page', async ({ page, open }) => {
  await open(FRUIT, SHOPPER);
  const add = page.getByRole('button', { name: /^Add to cart/ }).nth(8);
  await add.scrollIntoViewIfNeeded();
  // Moves the lower edge of the button to 5 pixels above the edge of the window. With a bottom of
  // 700 and a height of 800, it scrolls by -95, which puts the bottom at 795.
  await add.evaluate((element) => scrollBy(0, element.getBoundingClientRect().bottom + 5 - innerHeight));
  const { x, y } = (await add.boundingBox()) ?? { x: 0, y: 0 };
  // A click on the locator could scroll.
  await page.mouse.click(x + 5, y + 20);
  // Adding moves the focus to the plus button, and focusing an element can make the browser
  // scroll. An unchanged vertical position shows that it did not.
  const plus = page.locator('[id*="-increment-"]:focus');
  await plus.waitFor();
  assert.equal((await plus.boundingBox())?.y, y);
});

journey(
  'quantities in lists are not cut off with large text',
  async ({ page, open }) => {
    await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 24 }] });
    const amount = page.locator('.cells').getByText('24', { exact: true });
    await amount.waitFor();
    await page.evaluate(() => {
      document.documentElement.style.fontSize = '150%';
    });
    // Text that doesn't fit makes `scrollWidth` larger than `clientWidth`. The check is repeated,
    // since the layout may still be adapting to the new size.
    await expectEventually(() => amount.evaluate((text) => text.scrollWidth <= text.clientWidth), true);
  },
  { only: 'phone' },
);

journey('cart items and buttons stay reachable with large text', async ({ page, open }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 24 }] });
  await page.locator('.cells').waitFor();
  await page.evaluate(() => {
    document.documentElement.style.fontSize = '200%';
  });
  const cart = await openCart(page);
  await cart.getByText('Add at least').waitFor();
  // A trial click waits until the element is visible, stable and not covered, but doesn't press
  // it, so the cart stays open for the second button.
  for (const name of ['Bananas each', 'Continue Ordering'])
    await cart.getByRole('button', { name, exact: true }).click({ trial: true });
});
