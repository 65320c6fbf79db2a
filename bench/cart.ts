import type { Browser } from 'playwright-core';
import { testClient } from '../sandbox/testClient';
import { longestTask, type Measure, measureMedian, type Sandbox, scriptTime } from './harness/measure';

const LINES = 200;
const PLUS = '#content [id*="-increment-"]';

/** Runs in the page, where it costs next to nothing: opens the side cart and waits for all of its lines. */
async function openWhole(lines: number) {
  document.querySelector<HTMLElement>('[aria-label^="Open cart"]')?.click();
  const items = document.getElementsByClassName('side-cart-item');
  while (items.length < lines) await new Promise(requestAnimationFrame);
}

/** A department, for a shopper with that many lines in the cart. */
export async function openWithLines(browser: Browser, url: string, sandbox: Sandbox) {
  const shopper = { intent: 'pickup', storeId: 312 } as const;
  const { items } = await testClient(shopper, sandbox)('GET', `/store_products?limit=${LINES}`);
  const lines = items.map(({ id, ordering_parameters }: { id: number; ordering_parameters: { min: number } }) => ({
    id,
    quantity: ordering_parameters.min,
  }));
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } });
  const token = sandbox.newShopper({ ...shopper, cart: lines });
  await page.goto(`${url}/shop/categories/10101?session-token=${token}`);
  await page.locator(PLUS).first().waitFor();
  await page.waitForLoadState('networkidle');
  // The answers come when the press has long been drawn.
  sandbox.delay('PUT /cart', 3000);
  await page.locator(PLUS).first().click();
  const plus = (await page.locator(PLUS).first().boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const press = () => scriptTime(page, () => page.mouse.click(plus.x + plus.width / 2, plus.y + plus.height / 2));
  return { page, press };
}

/** A cart with very many lines: what a press costs, and the opening of the side cart. */
const cart: Measure = async (browser, url, sandbox) => {
  const { page, press } = await openWithLines(browser, url, sandbox);
  const pressing = await measureMedian(press);
  await page.waitForLoadState('networkidle');

  const opening = await measureMedian(async () => {
    const time = await longestTask(page, () => page.evaluate(openWhole, LINES));
    await page.getByRole('button', { name: 'Close Cart' }).click();
    await page.locator('.side-cart-item').first().waitFor({ state: 'detached' });
    return time;
  }, 5);
  await page.close();
  return [
    { name: `Script of a press on "+" with ${LINES} lines in the cart`, value: pressing, unit: 'ms', limit: 8 },
    { name: 'Longest task while the side cart opens with them', value: opening, unit: 'ms', limit: 50 },
  ];
};

export default cart;
