// Walks the journeys of the files beside this folder: all, or those whose file or name holds one of the given words.
import assert from 'node:assert/strict';
import { readdirSync } from 'node:fs';
import { createRequire } from 'node:module';
import { availableParallelism } from 'node:os';
import { setTimeout } from 'node:timers/promises';
import { type Browser, chromium, type Page } from 'playwright-core';
import { serveShop } from '../../sandbox/serve';
import { findBrowser } from '../../scripts/browser.mjs';
import { DEVICES, type Device, storeToken } from './devices';
import { type Journey, journeys } from './journey';
import { expectEventually, TIMEOUT } from './steps';

/** A journey that takes this long waits for what never comes; all of them, for a browser that hangs. */
const LONGEST = 120_000;
const LONGEST_OF_ALL = 20 * 60_000;
const AXE = createRequire(import.meta.url).resolve('axe-core/axe.min.js');

async function findFaults(page: Page) {
  await page.addScriptTag({ path: AXE });
  const { violations } = await page.evaluate(() => {
    // What is still fading in hasn't its colours yet.
    for (const animation of document.getAnimations())
      if (animation.effect?.getComputedTiming().endTime !== Infinity) animation.finish();
    return (window as unknown as { axe: typeof import('axe-core') }).axe.run(
      {
        // These can't keep the focus: they pass it on to and from an open popover.
        exclude: '[data-base-ui-focus-guard]',
      },
      {
        // The phone app is no document to zoom.
        rules: { 'meta-viewport': { enabled: !('cordova' in window) } },
      },
    );
  });
  return violations.map(({ id, help, nodes }) => `${id}: ${help}\n  ${nodes.map(({ html }) => html).join('\n  ')}`);
}

async function walk(browser: Browser, { profile, run, expectedErrors }: Journey, device: Device) {
  const { url, sandbox, close } = await serveShop(0, profile);
  const context = await browser.newContext(DEVICES[device]);
  context.setDefaultTimeout(TIMEOUT);
  // The loader of these files marks named functions with a helper, also those that run in the page.
  await context.addInitScript('globalThis.__name = (named) => named');
  const page = await context.newPage();
  const errors: string[] = [];
  page.on('pageerror', (error) => {
    if (!expectedErrors?.test(String(error))) errors.push(error.stack ?? String(error));
  });
  const walkToTheEnd = async () => {
    await run({
      page,
      sandbox,
      isPhone: device === 'phone',
      async open(address, shopper) {
        if (shopper) {
          await page.goto(`${url}/env-config.js`);
          await page.evaluate(storeToken, sandbox.newShopper(shopper));
        }
        await page.goto(url + address, { waitUntil: 'commit' });
      },
      address: () => page.url().replace(url, ''),
    });
    assert.deepEqual(errors, [], 'Errors were thrown');
    // A page that is still on its way has no heading yet.
    await expectEventually(() => findFaults(page), [], 'The page has accessibility faults');
  };
  const deadline = new AbortController();
  try {
    await Promise.race([
      walkToTheEnd(),
      setTimeout(LONGEST, null, { signal: deadline.signal }).then(() => assert.fail('It never ends')),
    ]);
  } catch (error) {
    const picture = `test-results/${device}-${Date.now()}.png`;
    // The tab that was opened last is the one that the shopper looks at.
    const seen = context.pages().at(-1) ?? page;
    await seen.screenshot({ path: picture }).catch(() => {});
    const steps = String((error as Error)?.stack).match(/tests\/\w+\.ts:\d+/g);
    throw new Error(`${error instanceof Error ? error.message : error}\n${steps}, at ${seen.url()}, see ${picture}`);
  } finally {
    deadline.abort();
    await context.close();
    close();
  }
}

const words = process.argv.slice(2);
const files = readdirSync(new URL('..', import.meta.url)).filter((file) => file.endsWith('.ts'));
for (const file of files) {
  const before = journeys.length;
  await import(`../${file}`);
  for (const journey of journeys.slice(before)) journey.name = `${file.replace('.ts', '')}: ${journey.name}`;
}
const chosen = journeys.filter(({ name }) => !words.length || words.some((word) => name.includes(word)));
const walks = chosen.flatMap((journey) =>
  (['desktop', 'phone'] as const)
    .filter((device) => !journey.only || journey.only === device)
    .map((device) => ({ journey, device })),
);

setTimeout(LONGEST_OF_ALL, null, { ref: false }).then(() => {
  console.error('\n✗ the journeys never end\n0 passed, 1 failed');
  process.exit(1);
});
const browser = await chromium.launch({ executablePath: findBrowser() });
let passed = 0;
let failed = 0;
// What a journey that broke off was still waiting for must not take the others with it.
process.on('unhandledRejection', (reason) => {
  failed += 1;
  console.error(`\n✗ ${reason}`);
});
const next = walks.values();
const walker = async () => {
  for (const { journey, device } of next) {
    try {
      await walk(browser, journey, device);
      passed += 1;
    } catch (error) {
      failed += 1;
      console.error(`\n✗ ${journey.name} (${device})\n${error instanceof Error ? error.message : error}`);
    }
  }
};
await Promise.all(Array.from({ length: Math.max(2, Math.ceil(availableParallelism() / 2)) }, walker));
await browser.close();
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
