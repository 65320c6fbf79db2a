/*
 * Counts the product cells that React draws again after one product is added to the cart. `WATCH`
 * gathers them in the page while React reports its commits, and the benchmark reads the number
 * through `window.drawnCells`. Components drawn for the first time don't count, as they have no
 * earlier version to compare with.
 */
import type { Browser, Page } from 'playwright-core';
import { longestTask, type Measure, median } from './harness/measure';

const SHELF = '/shop/categories?tags=vegan';
const ELSEWHERE = '/shop/categories/1';
const CELLS = 60;

/** Another page of the shop, without loading it anew. */
const go = (page: Page, address: string) =>
  page.evaluate((to) => {
    // Changes the address without an event, so the next line sends one.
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

async function openShelf(browser: Browser, url: string) {
  const page = await browser.newPage({ viewport: { width: 1400, height: 900 } });
  // Has to come before `goto`, because React connects to the hook while it starts. Added later, it
  // would collect nothing.
  await page.addInitScript(WATCH);
  await page.goto(url + ELSEWHERE);
  await page.waitForLoadState('networkidle');
  return page;
}

/** A page of sixty products. */
const shelf: Measure = async (browser, url) => {
  const page = await openShelf(browser, url);
  const last = page.locator(`.cells > li:nth-child(${CELLS})`);
  const draw = await median(async () => {
    await go(page, ELSEWHERE);
    await last.waitFor({ state: 'detached' });
    return longestTask(page, async () => {
      await go(page, SHELF);
      await last.waitFor({ state: 'attached' });
      await page.waitForLoadState('networkidle');
    });
  });

  // Forgets cells drawn before the click, so that the count starts at zero.
  await page.evaluate('drawnCells.clear()');
  // Starts listening before the click, as the answer may arrive before the click resolves.
  const added = page.waitForResponse((reply) => reply.request().method() === 'PUT');
  await page
    .getByRole('button', { name: /^Add to cart/i })
    .first()
    .click();
  await added;
  // Leaves time for drawing that follows the answer.
  await page.waitForTimeout(500);
  // Two components redrawn in the same cell count as one.
  const redrawn = Number(await page.evaluate('drawnCells.size'));
  await page.close();
  return [
    { name: `Longest task while ${CELLS} products are drawn`, value: draw, unit: 'ms', limit: 50 },
    { name: 'Cells drawn again when one product is added', value: redrawn, unit: 'cells', limit: 1 },
  ];
};

export default shelf;
