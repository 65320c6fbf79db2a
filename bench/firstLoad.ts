import { gzipSync } from 'node:zlib';
import type { Browser, Page } from 'playwright-core';
import { type Measure, median } from './harness/measure';

const SCRIPT_LIMIT = 220;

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
  const scripts: Promise<number>[] = [];
  page.on('response', (reply) => {
    const isAnnounced = reply.request().headers()['sec-purpose'] === 'prefetch';
    if (reply.url().startsWith(`${url}/assets/`) && reply.url().endsWith('.js') && !isAnnounced)
      scripts.push(reply.body().then((body) => gzipSync(body).length));
  });
  await page.goto(url);
  await page.locator(PRODUCT).first().waitFor();
  await page.waitForLoadState('networkidle');
  const bytes = (await Promise.all(scripts)).reduce((sum, size) => sum + size, 0);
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
    { name: "Script of the home page's first load, compressed", value: bytes / 1000, unit: 'kB', limit: SCRIPT_LIMIT },
    { name: 'First products on the home page', value: shop, unit: 'ms' },
    { name: 'The same markup as a page without script', value: still, unit: 'ms' },
  ];
};

export default firstLoad;
