/*
 * Measures lists of 60 products and of 60 coupons: the longest task while a list renders, and the
 * number of cells that React renders again after a click in it. `RENDER_HOOK` collects these cells
 * in the page, and `countRerenderedCells` empties the collection before the click and reads its
 * size afterwards.
 */
import type { Page } from 'playwright-core';
import { storeToken } from '../tests/harness/devices';
import { longestTask, type Measure, measureMedian } from './harness/measure';

const PRODUCTS = '/shop/categories?tags=vegan';
const OTHER_PAGE = '/shop/categories/1';
const CELLS = 60;

/** Opens a page of the shop without a reload. */
const go = (page: Page, path: string) =>
  page.evaluate((to) => {
    history.pushState(null, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, path);

/** Uses React's hook for developer tools to collect the product cells that are rendered again. */
const RENDER_HOOK = `{
  const rendered = new Set();
  const visit = (fiber) => {
    const before = fiber.alternate;
    if (before && typeof fiber.type === 'function' && fiber.flags & 1 && fiber.memoizedProps !== undefined) {
      let host = fiber;
      while (host && !(host.stateNode instanceof Element)) host = host.return;
      const cell = host?.stateNode.closest('.cells > li');
      if (cell) rendered.add(cell);
    }
    if (before && before.child === fiber.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  window.renderedCells = rendered;
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberUnmount() {},
    onPostCommitFiberRoot() {},
    onCommitFiberRoot: (_, root) => visit(root.current),
  };
}`;

/** Median of the longest tasks while a page with 60 cells renders. */
function measureRendering(page: Page, path: string) {
  // A locator is evaluated anew at each use, so this one serves for all runs. The 60th cell exists
  // only once the whole list is there.
  const last = page.locator(`.cells > li:nth-child(${CELLS})`);
  return measureMedian(async () => {
    await go(page, OTHER_PAGE);
    // While the old list is still there, its 60th cell would satisfy the wait for the new one.
    await last.waitFor({ state: 'detached' });
    return longestTask(page, async () => {
      await go(page, path);
      await last.waitFor({ state: 'attached' });
      // Part of the measured action, so tasks caused by late responses count too.
      await page.waitForLoadState('networkidle');
    });
  });
}

/** Clicks the first button with this name and counts the cells that are rendered again. */
async function countRerenderedCells(page: Page, name: RegExp) {
  // Drops the cells that were collected while the list was loading.
  await page.evaluate('renderedCells.clear()');
  // Set up before the click, or a fast response could be missed.
  const changed = page.waitForResponse((reply) => reply.request().method() === 'PUT');
  await page.getByRole('button', { name }).first().click();
  await changed;
  // The response can cause another rendering, which should be counted as well.
  await page.waitForTimeout(500);
  // A set holds a cell once, even if several of its components render.
  return Number(await page.evaluate('renderedCells.size'));
}

/** Rendering of pages with 60 products or coupons. */
const productList: Measure = async (browser, url, sandbox) => {
  const page = await browser.newPage({ viewport: { width: 1400, height: 900 } });
  // React looks for the hook when it starts, so it must exist before the shop's scripts run.
  await page.addInitScript(RENDER_HOOK);
  await page.goto(`${url}/env-config.js`);
  await page.evaluate(storeToken, sandbox.newShopper({ signedIn: true, intent: 'pickup' }));
  await page.goto(url + OTHER_PAGE);
  await page.waitForLoadState('networkidle');
  // The order matters: each count clicks in the list that the measurement before it left open.
  const figures = [
    {
      name: `Longest task while ${CELLS} products render`,
      value: await measureRendering(page, PRODUCTS),
      unit: 'ms',
      limit: 50,
    },
    {
      name: 'Cells rendered again when one product is added',
      value: await countRerenderedCells(page, /^Add to cart/i),
      unit: 'cells',
      limit: 1,
    },
    {
      name: `Longest task while ${CELLS} coupons render`,
      value: await measureRendering(page, '/shop/coupons'),
      unit: 'ms',
      limit: 50,
    },
    {
      name: 'Cells rendered again when one coupon is clipped',
      value: await countRerenderedCells(page, /^Clip coupon/),
      unit: 'cells',
      limit: 1,
    },
  ] as const;
  await page.close();
  // Copied because `as const`, which keeps the units as literal types, makes the array read-only.
  return [...figures];
};

export default productList;
