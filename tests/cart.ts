import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';
import { nextCartResponse, expectEventually } from './harness/steps';

const FRUIT = '/shop/categories/10102';
const BERRIES = '/shop/categories/10103';
const SHOPPER = { intent: 'pickup' } as const;

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' });
const more = (page: Page, product: string) => button(page, new RegExp(`^Add item ${product}`));
const counted = (page: Page, count: number) => page.getByLabel(`Open cart: There are ${count} items`).waitFor();

/** The browser is told when the finger came and went, however long that takes to tell on a busy machine. */
async function doubleTap(page: Page, x: number, y: number) {
  const screen = await page.context().newCDPSession(page);
  const begun = Date.now() / 1000;
  for (const seconds of [0, 0.15]) {
    const timestamp = begun + seconds;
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

/** What each update of the cart has sent, as product and quantity. */
function updatesOf(page: Page) {
  const updates: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'PUT' && request.url().endsWith('/cart')) updates.push(linesOf(request.postDataJSON()));
  });
  return updates;
}

const linesOf = ({ items }: { items: { store_product: { id: number }; quantity: number }[] }) =>
  items.map(({ store_product, quantity }) => `${quantity} x ${store_product.id}`).join(', ');

/** The cart as the server has it when the page is loaded again. */
async function cartAfterReload(page: Page) {
  const fetched = page.waitForResponse((reply) => reply.request().method() === 'GET' && reply.url().endsWith('/cart'));
  await page.reload();
  const cart = await (await fetched).json();
  await page.getByRole('heading', { level: 1 }).waitFor();
  await page.locator('.load-app').waitFor({ state: 'detached' });
  return linesOf(cart);
}

journey('what is added shows at once, and is there after a reload', async ({ page, sandbox, open, isPhone }) => {
  await open(FRUIT, SHOPPER);
  const updates = updatesOf(page);
  const letThrough = sandbox.holdRequest('PUT /cart');
  const second = nextCartResponse(page).then(() => nextCartResponse(page));
  await button(page, 'Add to cart Bananas each').click();
  await more(page, 'Bananas').click();
  await page
    .getByText(isPhone ? '2' : '2 Added', { exact: true })
    .first()
    .waitFor();
  await counted(page, 2);
  letThrough();
  await second;
  assert.deepEqual(updates, ['1 x 112', '2 x 112']);
  assert.equal(await cartAfterReload(page), '2 x 112');
  await counted(page, 2);
});

journey('the last one less takes a product out', async ({ page, open }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 1 }] });
  const sent = nextCartResponse(page);
  await button(page, 'Remove item Bananas each').click();
  await button(page, 'Add to cart Bananas each').waitFor();
  await sent;
  assert.equal(await cartAfterReload(page), '');
});

journey('a weight is chosen on the page and changed in the cart', async ({ page, open, isPhone }) => {
  await open(BERRIES, SHOPPER);
  const grapes = page.locator('[id^="add-to-cart-button-cart-service-select-item-weight-127"]');
  await grapes.selectOption('2');
  const cart = await openCart(page);
  await cart.getByLabel('Select A Weight').selectOption('4');
  await cart.getByRole('button', { name: 'Close Cart' }).click();
  const shown = await page.locator('#content .cart-quantity').innerText();
  assert.equal(shown.trim(), isPhone ? '4 lb' : '4 lb Added');
  await counted(page, 1);
});

journey(
  'the cart says what is missing to the minimum, and then leads on',
  async ({ page, open }) => {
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
  'a guest signs in, is handed to the hosted checkout with his cart and his choice of delivery, and orders',
  async ({ page, open }) => {
    let asked = 0;
    page.on('request', (request) => {
      if (request.method() === 'POST' && request.url().endsWith('/trellisco/checkout')) asked += 1;
    });
    await open(FRUIT, { intent: 'delivery', storeId: 205, cart: [{ id: 112, quantity: 48 }] });
    const cart = await openCart(page);
    await cart.getByRole('button', { name: /^Go to Checkout/ }).click();
    const emma = page.getByRole('link', { name: /Emma Carter/ });
    await emma.waitFor();
    assert.equal(asked, 0);
    const handedOver = page.waitForRequest(/\/hosted\/checkout/);
    await emma.click();
    assert.match((await handedOver).postData() ?? '', /^auth_token=[^.]+\.[^.]+\.[^.]+$/);
    await page.getByText('Bananas').waitFor();
    await page.getByRole('heading', { name: 'Delivery' }).waitFor();
    assert.equal(asked, 1);
    await page.getByRole('button', { name: 'Place order' }).dblclick();
    await page.getByText('Thank you for your order!').waitFor();
    await page.getByRole('link', { name: 'Back to the shop' }).click();
    await (await openCart(page)).getByText('There are no products in your cart.').waitFor();
  },
);

journey('who has as many as he can have is still in the cart', async ({ page, open }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 501, quantity: 5 }] });
  const cart = await openCart(page);
  const add = cart.getByRole('button', { name: /^Add item/ });
  await add.focus();
  await page.keyboard.press('Enter');
  await cart.getByText('Limit of 6 per order').waitFor();
  await page.keyboard.press('Escape');
  await cart.waitFor({ state: 'hidden' });
});

journey('a press beside the open menu of the cart closes it and changes nothing', async ({ page, open, isPhone }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 3 }] });
  const cart = await openCart(page);
  const menu = page.getByRole('menu');
  await button(page, 'More cart options').click();
  await menu.waitFor();
  const less = await cart.locator('.icon-minus').boundingBox();
  assert(less);
  await (isPhone ? page.touchscreen.tap(less.x + 5, less.y + 5) : page.mouse.click(less.x + 5, less.y + 5));
  await menu.waitFor({ state: 'detached' });
  await counted(page, 3);
});

journey('a note stays with its line, and the cart closes behind the last one', async ({ page, open }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 3 }] });
  let cart = await openCart(page);
  await cart.getByRole('button', { name: 'Add Note' }).click();
  await page.keyboard.type('Green ones');
  const saved = nextCartResponse(page);
  await cart.getByRole('button', { name: 'Save Note' }).click();
  await page.waitForFunction(() => document.activeElement?.textContent === 'Edit Note');
  await saved;
  await page.reload();
  cart = await openCart(page);
  await cart.getByText('Green ones').waitFor();
  await cart.getByRole('button', { name: 'Remove Bananas each from my cart' }).click();
  await cart.waitFor({ state: 'hidden' });
  await counted(page, 0);
});

journey('what the server refuses goes with the next update', async ({ page, sandbox, open }) => {
  await open(FRUIT, SHOPPER);
  sandbox.fail('PUT /cart', 500);
  await button(page, 'Add to cart Bananas each').click();
  await page.getByRole('button', { name: 'Back to Home' }).click();
  await page.locator('.home').waitFor();
  await page.goBack();
  const sent = nextCartResponse(page);
  await button(page, 'Add to cart Mango each').click();
  await sent;
  assert.equal(await cartAfterReload(page), '1 x 112, 1 x 115');
});

journey(
  'every address of the checkout leads to the hosted one, and the way back to the shop',
  async ({ page, open }) => {
    await open('/checkout/payment', { ...SHOPPER, signedIn: true, cart: [{ id: 112, quantity: 48 }] });
    await page.getByRole('button', { name: 'Place order' }).waitFor();
    await page.goBack();
    await counted(page, 48);
    await page.locator('.home').waitFor();
  },
);

journey(
  'a double press on "Add to Cart" adds one, on either end of the button',
  async ({ page, open, isPhone }) => {
    await open(FRUIT, SHOPPER);
    for (const [count, at] of [0.05, 0.95].entries()) {
      const add = page.getByRole('button', { name: /^Add to cart/ }).first();
      await add.waitFor();
      const { x, y, width, height } = (await add.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
      const place = [x + at * width, y + height / 2] as const;
      await (isPhone ? doubleTap(page, ...place) : page.mouse.dblclick(...place));
      await counted(page, count + 1);
    }
  },
  { alsoIn: 'newerLooks' },
);

journey(
  'with large text a phone’s lists show whole amounts',
  async ({ page, open }) => {
    await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 24 }] });
    const amount = page.locator('.cells').getByText('24', { exact: true });
    await amount.waitFor();
    await page.evaluate(() => {
      document.documentElement.style.fontSize = '150%';
    });
    await expectEventually(() => amount.evaluate((text) => text.scrollWidth <= text.clientWidth), true);
  },
  { only: 'phone' },
);

journey('with large text the cart still shows its goods and the way on', async ({ page, open }) => {
  await open(FRUIT, { ...SHOPPER, cart: [{ id: 112, quantity: 24 }] });
  await page.locator('.cells').waitFor();
  await page.evaluate(() => {
    document.documentElement.style.fontSize = '200%';
  });
  const cart = await openCart(page);
  await cart.getByText('Add at least').waitFor();
  for (const name of ['Bananas each', 'Continue Ordering'])
    await cart.getByRole('button', { name, exact: true }).click({ trial: true });
});
