/*
 * Measures the checkout's cart page with a cart of `LINES` items: the longest task while it opens,
 * and the script time of a click on "+". It serves a shop of its own, because it needs the
 * `inAppCheckout` profile.
 */
import type { Page } from 'playwright-core';
import { serveShop } from '../sandbox/serve';
import { createLargeCart, LINES } from './cart';
import { clickTime, longestTask, type Measure, measureMedian } from './harness/measure';

/** Opens a page without a reload and waits for all cart items. */
const open = (page: Page, path: string, lines: number) =>
  page.evaluate(
    async ([path, lines]) => {
      history.pushState(null, '', path as string);
      // `pushState` fires no event, so the shop has to be told of the new path.
      dispatchEvent(new PopStateEvent('popstate'));
      const rendered = document.getElementsByClassName('review-line');
      while (rendered.length !== lines) await new Promise(requestAnimationFrame);
    },
    [path, lines],
  );

/** The cart page of the checkout with a very large cart. */
const checkout: Measure = async (browser) => {
  const { url, sandbox } = await serveShop(0, 'inAppCheckout');
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(`${url}/checkout/v2/cart?session-token=${await createLargeCart(sandbox)}`);
  // `nth` counts from 0, so this is the last of the 200 lines.
  await page
    .locator('.review-line')
    .nth(LINES - 1)
    .waitFor();
  await page.waitForLoadState('networkidle');
  const openTime = await measureMedian(async () => {
    // Waits until no line is left. Otherwise the old lines would end the measured wait at once.
    await open(page, '/faq', 0);
    return longestTask(page, () => open(page, '/checkout/v2/cart', LINES));
  });
  const plusButton = page.locator('.review-line [id*="-increment-"]').first();
  // Delays the responses, so that they don't affect the measurement.
  sandbox.delay('PUT /cart', 3000, 2);
  // Not measured, so one-time work of the first click stays out of the median.
  await plusButton.click();
  const addTime = await measureMedian(() => clickTime(page, plusButton));
  await page.close();
  return [
    { name: `Longest task while the cart page opens with ${LINES} items`, value: openTime, unit: 'ms', limit: 50 },
    { name: 'Script time of a click on "+" on that page', value: addTime, unit: 'ms', limit: 8 },
  ];
};

export default checkout;
