import type { Page } from 'playwright-core';
import { serveShop } from '../sandbox/serve';
import { testClient } from '../sandbox/testClient';
import { longestTask, type Measure, measureMedian, scriptTime } from './harness/measure';

const LINES = 200;

/** Opens the cart's page from another one and waits for all of its lines. */
const open = (page: Page, address: string, lines: number) =>
  page.evaluate(
    async ([address, lines]) => {
      history.pushState(null, '', address as string);
      dispatchEvent(new PopStateEvent('popstate'));
      const drawn = document.getElementsByClassName('review-line');
      while (drawn.length !== lines) await new Promise(requestAnimationFrame);
    },
    [address, lines],
  );

/** A cart of very many lines, looked over before it is ordered on the shop's own pages. */
const checkout: Measure = async (browser) => {
  const { url, sandbox } = await serveShop(0, 'inAppCheckout');
  const shopper = { intent: 'pickup', storeId: 312 } as const;
  const { items } = await testClient(shopper, sandbox)('GET', `/store_products?limit=${LINES}`);
  const cart = items.map(({ id, ordering_parameters }: { id: number; ordering_parameters: { min: number } }) => ({
    id,
    quantity: ordering_parameters.min,
  }));
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(`${url}/checkout/v2/cart?session-token=${sandbox.newShopper({ ...shopper, cart })}`);
  await page
    .locator('.review-line')
    .nth(LINES - 1)
    .waitFor();
  await page.waitForLoadState('networkidle');
  const opening = await measureMedian(async () => {
    await open(page, '/faq', 0);
    return longestTask(page, () => open(page, '/checkout/v2/cart', LINES));
  });
  const more = page.locator('.review-line [id*="-increment-"]').first();
  // The answers come when the press has long been drawn.
  sandbox.delay('PUT /cart', 3000, 2);
  await more.click();
  const plus = (await more.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const press = () => page.mouse.click(plus.x + plus.width / 2, plus.y + plus.height / 2);
  const pressing = await measureMedian(() => scriptTime(page, press));
  await page.close();
  return [
    { name: `Longest task while the cart's page opens with ${LINES} lines`, value: opening, unit: 'ms', limit: 50 },
    { name: 'Script of a press on "+" there', value: pressing, unit: 'ms', limit: 8 },
  ];
};

export default checkout;
