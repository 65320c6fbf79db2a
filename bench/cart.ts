import type { Browser } from 'playwright-core';
import { testClient } from '../sandbox/testClient';
import { clickTime, longestTask, type Measure, measureMedian, type Sandbox } from './harness/measure';

export const LINES = 200;
const PLUS = '#content [id*="-increment-"]';

/** Opens the side cart and waits for all items. Runs in the page, to add little time to the measurement. */
async function openSideCart(count: number) {
  document.querySelector<HTMLElement>('[aria-label^="Open cart"]')?.click();
  const items = document.getElementsByClassName('side-cart-item');
  while (items.length < count) await new Promise(requestAnimationFrame);
}

/** Resolves to the session token of a shopper with a cart of `LINES` items. */
export async function createLargeCart(sandbox: Sandbox) {
  const shopper = { intent: 'pickup', storeId: 312 } as const;
  const { items } = await testClient(shopper, sandbox)('GET', `/store_products?limit=${LINES}`);
  const cart = items.map(({ id, ordering_parameters }: { id: number; ordering_parameters: { min: number } }) => ({
    id,
    quantity: ordering_parameters.min,
  }));
  return sandbox.newShopper({ ...shopper, cart });
}

/** Opens a category page with a cart of `LINES` items. */
export async function openWithLargeCart(browser: Browser, url: string, sandbox: Sandbox) {
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } });
  const token = await createLargeCart(sandbox);
  await page.goto(`${url}/shop/categories/10101?session-token=${token}`);
  await page.locator(PLUS).first().waitFor();
  await page.waitForLoadState('networkidle');
  // Delays the responses, so that they don't affect the measurement.
  sandbox.delay('PUT /cart', 3000);
  const plus = page.locator(PLUS).first();
  await plus.click();
  return { page, measureClick: () => clickTime(page, plus) };
}

/** A click on "+", and opening the side cart, with a very large cart. */
const cart: Measure = async (browser, url, sandbox) => {
  const { page, measureClick } = await openWithLargeCart(browser, url, sandbox);
  const addTime = await measureMedian(measureClick);
  await page.waitForLoadState('networkidle');

  const openTime = await measureMedian(async () => {
    const time = await longestTask(page, () => page.evaluate(openSideCart, LINES));
    await page.getByRole('button', { name: 'Close Cart' }).click();
    await page.locator('.side-cart-item').first().waitFor({ state: 'detached' });
    return time;
  }, 5);
  await page.close();
  return [
    { name: `Script time of a click on "+" with ${LINES} items in the cart`, value: addTime, unit: 'ms', limit: 8 },
    { name: `Longest task while the side cart opens with ${LINES} items`, value: openTime, unit: 'ms', limit: 50 },
  ];
};

export default cart;
