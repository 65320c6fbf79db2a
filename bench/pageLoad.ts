import { rmSync, writeFileSync } from 'node:fs';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { DEVICES, type Device, storeToken } from '../tests/harness/devices';
import { type Measure, median } from './harness/measure';

const DEPARTMENT = '/shop/categories/10101';
const PRODUCT = '#content .cells > li';
const RUNS = 3;

/** The same markup without script, served by the same server. */
const STILL = 'still.html';

/** In milliseconds from the request. */
interface Arrival {
  /** Anything shows. */
  first: number;
  /** The first product does. */
  product: number;
}

/** 150 ms to the server, 1.6 Mbit/s, and a processor four times slower. */
async function slowDown(page: Page) {
  const session = await page.context().newCDPSession(page);
  const line = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 100_000 };
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', line);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

async function arrive(page: Page, address: string) {
  await page.addInitScript(`(function look() {
    requestAnimationFrame(document.querySelector('${PRODUCT}') ? () => performance.mark('product') : look);
  })()`);
  await page.goto(address, { waitUntil: 'commit' });
  const times = await page.waitForFunction(() => {
    const [first] = performance.getEntriesByName('first-contentful-paint');
    const [product] = performance.getEntriesByName('product');
    return first && product && { first: first.startTime, product: product.startTime };
  });
  return times.jsonValue() as Promise<Arrival>;
}

/** A department on a desktop computer and on a slow phone. */
const arrival: Measure = async (browser, url, sandbox) => {
  const figures = [];
  for (const [device, name] of [
    ['desktop', 'desktop'],
    ['phone', 'slow phone'],
  ] as const) {
    const visit = async (context: BrowserContext, path = DEPARTMENT) => {
      const page = await context.newPage();
      if (device === 'phone') await slowDown(page);
      const times = await arrive(page, url + path);
      await page.close();
      return times;
    };
    const firstVisit = async (path?: string) => {
      const context = await browser.newContext(DEVICES[device]);
      const times = await visit(context, path);
      await context.close();
      return times;
    };
    const { context, markup } = await beHereBefore(browser, device, url, sandbox.newShopper({ intent: 'pickup' }));
    writeFileSync(`dist/${STILL}`, markup);
    const guest: Arrival[] = [];
    const known: Arrival[] = [];
    const still: Arrival[] = [];
    // In turn, so that a busy moment of the machine meets all of them.
    for (let run = 0; run < RUNS; run += 1) {
      guest.push(await firstVisit());
      known.push(await visit(context));
      still.push(await firstVisit(`/${STILL}`));
    }
    rmSync(`dist/${STILL}`);
    await context.close();
    const products = (visits: Arrival[]) => median(visits.map(({ product }) => product));
    figures.push(
      { name: `New guest, ${name}: something to see`, value: median(guest.map(({ first }) => first)) },
      { name: `New guest, ${name}: first products of a department`, value: products(guest) },
      { name: `Known shopper, ${name}: the same`, value: products(known) },
      { name: `The same markup as a page without script, ${name}`, value: products(still) },
    );
  }
  return figures.map((figure) => ({ ...figure, unit: 'ms' }));
};

/** A browser that has the shop's files and a shopper's session, and what the page looks like in it. */
async function beHereBefore(browser: Browser, device: Device, url: string, token: string) {
  const context = await browser.newContext(DEVICES[device]);
  const page = await context.newPage();
  await page.goto(`${url}/env-config.js`);
  await page.evaluate(storeToken, token);
  await page.goto(url + DEPARTMENT);
  await page.waitForLoadState('networkidle');
  const markup = (await page.content()).replace(/<script\b.*?<\/script>|<link rel="modulepreload".*?>/gs, '');
  await page.close();
  return { context, markup };
}

export default arrival;
