import type { Page } from 'playwright-core';
import { storeToken } from '../tests/harness/devices';
import { longestTask, type Measure, measureMedian } from './harness/measure';

const PRODUCTS = '/shop/categories?tags=vegan';
const ELSEWHERE = '/shop/categories/1';
const CELLS = 60;

/** Another page of the shop, without loading it anew. */
const go = (page: Page, address: string) =>
  page.evaluate((to) => {
    history.pushState(null, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);

/** React tells developer tools of all that it draws. This one keeps the cells in which a component was drawn again. */
const WATCH = `{
  const drawn = new Set();
  const look = (fiber) => {
    const before = fiber.alternate;
    if (before && typeof fiber.type === 'function' && fiber.flags & 1 && fiber.memoizedProps !== undefined) {
      let host = fiber;
      while (host && !(host.stateNode instanceof Element)) host = host.return;
      const cell = host?.stateNode.closest('.cells > li');
      if (cell) drawn.add(cell);
    }
    if (before && before.child === fiber.child) return;
    for (let child = fiber.child; child; child = child.sibling) look(child);
  };
  window.drawnCells = drawn;
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberUnmount() {},
    onPostCommitFiberRoot() {},
    onCommitFiberRoot: (_, root) => look(root.current),
  };
}`;

/** The middle of several longest tasks while a page of sixty cells is drawn. */
function drawing(page: Page, address: string) {
  const last = page.locator(`.cells > li:nth-child(${CELLS})`);
  return measureMedian(async () => {
    await go(page, ELSEWHERE);
    await last.waitFor({ state: 'detached' });
    return longestTask(page, async () => {
      await go(page, address);
      await last.waitFor({ state: 'attached' });
      await page.waitForLoadState('networkidle');
    });
  });
}

/** Presses the first button of that name. */
async function drawnAgain(page: Page, name: RegExp) {
  await page.evaluate('drawnCells.clear()');
  const changed = page.waitForResponse((reply) => reply.request().method() === 'PUT');
  await page.getByRole('button', { name }).first().click();
  await changed;
  await page.waitForTimeout(500);
  return Number(await page.evaluate('drawnCells.size'));
}

/** Pages of sixty products, and of sixty coupons. */
const shelf: Measure = async (browser, url, sandbox) => {
  const page = await browser.newPage({ viewport: { width: 1400, height: 900 } });
  await page.addInitScript(WATCH);
  await page.goto(`${url}/env-config.js`);
  await page.evaluate(storeToken, sandbox.newShopper({ signedIn: true, intent: 'pickup' }));
  await page.goto(url + ELSEWHERE);
  await page.waitForLoadState('networkidle');
  const figures = [
    {
      name: `Longest task while ${CELLS} products are drawn`,
      value: await drawing(page, PRODUCTS),
      unit: 'ms',
      limit: 50,
    },
    {
      name: 'Cells drawn again when one product is added',
      value: await drawnAgain(page, /^Add to cart/i),
      unit: 'cells',
      limit: 1,
    },
    {
      name: `Longest task while ${CELLS} coupons are drawn`,
      value: await drawing(page, '/shop/coupons'),
      unit: 'ms',
      limit: 50,
    },
    {
      name: 'Cells drawn again when one coupon is clipped',
      value: await drawnAgain(page, /^Clip coupon/),
      unit: 'cells',
      limit: 1,
    },
  ] as const;
  await page.close();
  return [...figures];
};

export default shelf;
