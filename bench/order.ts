import type { Page } from 'playwright-core';
import { longestTask, type Measure, measureMedian, scriptTime } from './harness/measure';

/** The street party's: the longest that there is. */
const LONG = { address: '/account/order-history/order/6900', lines: 200 };
const SHORT = { address: '/account/order-history/order/7006', lines: 5 };

/** Opens an order from another one and waits for all of its lines. */
const open = (page: Page, order: typeof LONG) =>
  page.evaluate(async ({ address, lines }) => {
    history.pushState(null, '', address);
    dispatchEvent(new PopStateEvent('popstate'));
    const drawn = document.getElementsByClassName(address.endsWith('edit') ? 'edit-line' : 'order-line');
    while (drawn.length !== lines) await new Promise(requestAnimationFrame);
  }, order);

/** An order of very many lines: to look at, and to change. */
const order: Measure = async (browser, url, sandbox) => {
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(`${url}${SHORT.address}?session-token=${sandbox.newShopper({ signedIn: true })}`);
  await page.locator('.order-line').first().waitFor();
  await page.waitForLoadState('networkidle');
  const opening = await measureMedian(async () => {
    await open(page, SHORT);
    return longestTask(page, () => open(page, LONG));
  });
  const box = page.locator('.order-line input').first();
  const choosing = await measureMedian(() => scriptTime(page, () => box.click()));

  sandbox.changeOrder(6900, { status: 'new', can_modify: true });
  await open(page, { ...LONG, address: `${LONG.address}/edit` });
  await page.waitForLoadState('networkidle');
  const plus = await page.locator('.edit-line [id*="-increment-"]').first().boundingBox();
  const { x, y } = plus ?? { x: 0, y: 0 };
  await page.mouse.click(x + 9, y + 9);
  const pressing = await measureMedian(() => scriptTime(page, () => page.mouse.click(x + 9, y + 9)));
  await page.close();
  return [
    { name: `Longest task while an order of ${LONG.lines} lines opens`, value: opening, unit: 'ms', limit: 50 },
    { name: 'Script of a tick at one of them', value: choosing, unit: 'ms', limit: 8 },
    { name: 'Script of a press on "+" while they are edited', value: pressing, unit: 'ms', limit: 8 },
  ];
};

export default order;
