/*
 * Measures an order of 200 items in three steps on one page: opening it, selecting an item and
 * clicking "+" while editing. The steps build on each other, as each uses the page that the
 * previous one left open.
 */
import type { Page } from 'playwright-core';
import { clickTime, longestTask, type Measure, measureMedian, scriptTime } from './harness/measure';

/** Largest order of the test data. */
const LARGE_ORDER = { path: '/account/order-history/order/6900', lines: 200 };
/**
 * `lines` must be the exact number of items, since `open` waits until the counts are equal.
 */
const SMALL_ORDER = { path: '/account/order-history/order/7006', lines: 5 };

/** Opens an order without a reload and waits for all items. */
const open = (page: Page, order: typeof LARGE_ORDER) =>
  page.evaluate(async ({ path, lines }) => {
    history.pushState(null, '', path);
    dispatchEvent(new PopStateEvent('popstate'));
    // The edit page has its own class for lines, so the end of the path decides what is counted.
    const rendered = document.getElementsByClassName(path.endsWith('edit') ? 'edit-line' : 'order-line');
    while (rendered.length !== lines) await new Promise(requestAnimationFrame);
  }, order);

/** Viewing and editing a very large order. */
const order: Measure = async (browser, url, sandbox) => {
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(`${url}${SMALL_ORDER.path}?session-token=${sandbox.newShopper({ signedIn: true })}`);
  await page.locator('.order-line').first().waitFor();
  await page.waitForLoadState('networkidle');
  // Each run starts from the small order, so going from 5 to 200 lines is measured.
  const openTime = await measureMedian(async () => {
    await open(page, SMALL_ORDER);
    return longestTask(page, () => open(page, LARGE_ORDER));
  });
  const box = page.locator('.order-line input').first();
  // Uses Playwright's `click`, unlike `clickTime`.
  const selectTime = await measureMedian(() => scriptTime(page, () => box.click()));

  // Must precede opening the edit page, which needs an order that can be modified.
  sandbox.changeOrder(6900, { status: 'new', can_modify: true });
  await open(page, { ...LARGE_ORDER, path: `${LARGE_ORDER.path}/edit` });
  await page.waitForLoadState('networkidle');
  const plusButton = page.locator('.edit-line [id*="-increment-"]').first();
  await plusButton.click();
  const addTime = await measureMedian(() => clickTime(page, plusButton));
  await page.close();
  return [
    {
      name: `Longest task while an order with ${LARGE_ORDER.lines} items opens`,
      value: openTime,
      unit: 'ms',
      limit: 50,
    },
    { name: 'Script time of selecting one of its items', value: selectTime, unit: 'ms', limit: 8 },
    { name: 'Script time of a click on "+" while editing it', value: addTime, unit: 'ms', limit: 8 },
  ];
};

export default order;
