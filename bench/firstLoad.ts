import type { Browser, Page } from 'playwright-core';
import { countScript, FIRST_LOAD_LIMIT } from '../tests/harness/scriptSize';
import { type Measure, median } from './harness/measure';

/** What shows when the first products do. */
const PRODUCT = '#content li';

/** Milliseconds from the request to the first product on the screen. */
async function timeToProducts(browser: Browser, open: (page: Page) => Promise<unknown>) {
  const page = await browser.newPage();
  await page.addInitScript(`(function look() {
    if (document.querySelector('${PRODUCT}')) requestAnimationFrame(() => performance.mark('products'));
    else requestAnimationFrame(look);
  })()`);
  await open(page);
  const time = await page.waitForFunction(() => performance.getEntriesByName('products')[0]?.startTime);
  const result = (await time.jsonValue()) as number;
  await page.close();
  return result;
}

/** The home page as a new guest meets it, beside a page that is nothing but its markup and styles. */
const firstLoad: Measure = async (browser, url) => {
  const page = await browser.newPage();
  const script = countScript(page);
  await page.goto(url);
  await page.locator(PRODUCT).first().waitFor();
  await page.waitForLoadState('networkidle');
  const kilobytes = await script();
  const markup = (await page.content()).replace(
    /<script\b.*?<\/script>|<link rel="(modulepreload|prefetch)".*?>/gs,
    '',
  );
  await page.close();

  const shop = await median(() => timeToProducts(browser, (one) => one.goto(url)));
  const still = await median(() =>
    timeToProducts(browser, async (one) => {
      await one.route(`${url}/`, (route) => route.fulfill({ contentType: 'text/html', body: markup }));
      await one.goto(url);
    }),
  );
  return [
    { name: "Script of the home page's first load, compressed", value: kilobytes, unit: 'kB', limit: FIRST_LOAD_LIMIT },
    { name: 'First products on the home page', value: shop, unit: 'ms' },
    { name: 'The same markup as a page without script', value: still, unit: 'ms' },
  ];
};

export default firstLoad;
