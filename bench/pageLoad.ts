/*
 * Compares three ways to load a category page, on a desktop and a throttled phone: with an empty
 * cache, with cached files and a session, and as a static copy without scripts. The copy shows how
 * much of the time is due to the scripts. `prepareLaterVisit` supplies both the context for later
 * visits and the markup for the copy, so it runs before the measured loads.
 */
import { rmSync, writeFileSync } from 'node:fs';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { DEVICES, type Device, storeToken } from '../tests/harness/devices';
import { type Measure, median } from './harness/measure';

const DEPARTMENT = '/shop/categories/10101';
const PRODUCT = '#content .cells > li';
/**
 * The median of three is the middle one: of 900, 1200 and 5000 ms it is 1200, so one slow run does
 * no harm.
 */
const RUNS = 3;

/** Copy of the rendered page without scripts, for comparison. */
const STATIC_PAGE = 'static.html';

/** In milliseconds after the request. */
interface LoadTimes {
  /** First contentful paint. */
  first: number;
  /** First product. */
  product: number;
}

/** 150 ms latency, 1.6 Mbit/s, and a CPU four times slower. */
async function throttle(page: Page) {
  const session = await page.context().newCDPSession(page);
  // Throughput is in bytes per second: 200,000 × 8 is 1.6 Mbit/s down, and 100,000 × 8 is 0.8
  // Mbit/s up.
  const conditions = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 100_000 };
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', conditions);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

async function loadPage(page: Page, url: string) {
  // Runs before the page's own scripts and looks for a product once per frame. The mark is set one
  // frame after the product is found. This also works for the static copy, as it doesn't depend on
  // the shop's code.
  await page.addInitScript(`(function checkForProduct() {
    requestAnimationFrame(document.querySelector('${PRODUCT}') ? () => performance.mark('product') : checkForProduct);
  })()`);
  await page.goto(url, { waitUntil: 'commit' });
  // Repeated until both entries exist, because the paint and the mark can come in either order.
  const times = await page.waitForFunction(() => {
    const [first] = performance.getEntriesByName('first-contentful-paint');
    const [product] = performance.getEntriesByName('product');
    return first && product && { first: first.startTime, product: product.startTime };
  });
  return times.jsonValue() as Promise<LoadTimes>;
}

/** Load times of a category page on a desktop and a slow phone. */
const pageLoad: Measure = async (browser, url, sandbox) => {
  const figures = [];
  for (const [device, name] of [
    ['desktop', 'desktop'],
    ['phone', 'slow phone'],
  ] as const) {
    const visit = async (context: BrowserContext, path = DEPARTMENT) => {
      const page = await context.newPage();
      if (device === 'phone') await throttle(page);
      const times = await loadPage(page, url + path);
      await page.close();
      return times;
    };
    // A new context has an empty cache and no session. It is closed after the visit, so nothing
    // carries over to the next run.
    const firstVisit = async (path?: string) => {
      const context = await browser.newContext(DEVICES[device]);
      const times = await visit(context, path);
      await context.close();
      return times;
    };
    const { context, markup } = await prepareLaterVisit(browser, device, url, sandbox.newShopper({ intent: 'pickup' }));
    writeFileSync(`dist/${STATIC_PAGE}`, markup);
    const firstVisits: LoadTimes[] = [];
    const laterVisits: LoadTimes[] = [];
    const staticVisits: LoadTimes[] = [];
    // Alternating, so that other load on the machine affects all of them.
    for (let run = 0; run < RUNS; run += 1) {
      firstVisits.push(await firstVisit());
      // Reuses the prepared context, and with it the cached files.
      laterVisits.push(await visit(context));
      staticVisits.push(await firstVisit(`/${STATIC_PAGE}`));
    }
    rmSync(`dist/${STATIC_PAGE}`);
    await context.close();
    const products = (visits: LoadTimes[]) => median(visits.map(({ product }) => product));
    figures.push(
      { name: `First visit, ${name}: first contentful paint`, value: median(firstVisits.map(({ first }) => first)) },
      { name: `First visit, ${name}: first products`, value: products(firstVisits) },
      { name: `Later visit, ${name}: first products`, value: products(laterVisits) },
      { name: `Same page without scripts, ${name}: first products`, value: products(staticVisits) },
    );
  }
  // Without a `limit`, these figures are printed but can't fail the run.
  return figures.map((figure) => ({ ...figure, unit: 'ms' }));
};

/** Returns a browser context with cached files and a session, and the rendered markup of the page. */
async function prepareLaterVisit(browser: Browser, device: Device, url: string, token: string) {
  const context = await browser.newContext(DEVICES[device]);
  const page = await context.newPage();
  // Opens the shop's origin without starting the shop, so that the token is stored before its
  // first page loads.
  await page.goto(`${url}/env-config.js`);
  await page.evaluate(storeToken, token);
  await page.goto(url + DEPARTMENT);
  await page.waitForLoadState('networkidle');
  // The `s` flag lets `.` match line breaks in inline scripts. Preload links are removed too, as
  // they would still download modules.
  const markup = (await page.content()).replace(/<script\b.*?<\/script>|<link rel="modulepreload".*?>/gs, '');
  await page.close();
  return { context, markup };
}

export default pageLoad;
