// Runs the journeys in `tests/`: all, or those whose file or name contains one of the arguments.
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

/** Timeouts in milliseconds: per journey, and for the whole run in case the browser hangs. */
const JOURNEY_TIMEOUT = 120_000;
const RUN_TIMEOUT = 20 * 60_000;
const AXE = createRequire(import.meta.url).resolve('axe-core/axe.min.js');

async function findViolations(page: Page) {
  await page.addScriptTag({ path: AXE });
  const { violations } = await page.evaluate(() => {
    // Ends running animations: contrast is wrong during a fade-in.
    for (const animation of document.getAnimations())
      if (animation.effect?.getComputedTiming().endTime !== Infinity) animation.finish();
    return (window as unknown as { axe: typeof import('axe-core') }).axe.run(
      {
        // Focus guards of an open popover are never focused themselves.
        exclude: '[data-base-ui-focus-guard]',
      },
      {
        // The phone app can't be zoomed.
        rules: { 'meta-viewport': { enabled: !('cordova' in window) } },
      },
    );
  });
  return violations.map(({ id, help, nodes }) => `${id}: ${help}\n  ${nodes.map(({ html }) => html).join('\n  ')}`);
}

async function runJourney(browser: Browser, { profile, run, expectedErrors }: Journey, device: Device) {
  const { url, sandbox, close } = await serveShop(0, profile);
  const context = await browser.newContext(DEVICES[device]);
  context.setDefaultTimeout(TIMEOUT);
  // `tsx` wraps named functions with `__name`, including code that runs in the browser.
  await context.addInitScript('globalThis.__name = (named) => named');
  const page = await context.newPage();
  const errors: string[] = [];
  page.on('pageerror', (error) => {
    if (!expectedErrors?.test(String(error))) errors.push(error.stack ?? String(error));
  });
  const runWithChecks = async () => {
    await run({
      page,
      sandbox,
      isPhone: device === 'phone',
      async open(path, shopper) {
        if (shopper) {
          await page.goto(`${url}/env-config.js`);
          await page.evaluate(storeToken, sandbox.newShopper(shopper));
        }
        await page.goto(url + path, { waitUntil: 'commit' });
      },
      getPath: () => page.url().replace(url, ''),
    });
    assert.deepEqual(errors, [], 'Errors were thrown');
    // Repeated, because a page that is still loading has no heading.
    await expectEventually(() => findViolations(page), [], 'The page has accessibility violations');
  };
  const deadline = new AbortController();
  try {
    await Promise.race([
      runWithChecks(),
      setTimeout(JOURNEY_TIMEOUT, null, { signal: deadline.signal }).then(() => assert.fail('Timeout')),
    ]);
  } catch (error) {
    const screenshot = `test-results/${device}-${Date.now()}.png`;
    // Screenshot of the newest tab.
    const newestPage = context.pages().at(-1) ?? page;
    await newestPage.screenshot({ path: screenshot }).catch(() => {});
    const { message, stack } = error as Error;
    // Checks after the last step have none.
    const steps = stack?.match(/tests\/\w+\.ts:\d+/g) ?? [];
    throw new Error(`${message}\n${[...steps, newestPage.url(), screenshot].join(', ')}`);
  } finally {
    deadline.abort();
    await context.close();
    close();
  }
}

const filters = process.argv.slice(2);
const files = readdirSync(new URL('..', import.meta.url)).filter((file) => file.endsWith('.ts'));
for (const file of files) {
  const before = journeys.length;
  await import(`../${file}`);
  for (const journey of journeys.slice(before)) journey.name = `${file.replace('.ts', '')}: ${journey.name}`;
}
const selected = journeys.filter(({ name }) => !filters.length || filters.some((filter) => name.includes(filter)));
const runs = selected.flatMap((journey) =>
  (['desktop', 'phone'] as const)
    .filter((device) => !journey.only || journey.only === device)
    .map((device) => ({ journey, device })),
);

setTimeout(RUN_TIMEOUT, null, { ref: false }).then(() => {
  console.error('\n✗ the run has timed out\n0 passed, 1 failed');
  process.exit(1);
});
const browser = await chromium.launch({ executablePath: findBrowser() });
let passed = 0;
let failed = 0;
process.on('unhandledRejection', (reason) => {
  // A failed journey may leave promises that reject when its page is closed.
  if (/has been closed/.test(String(reason))) return;
  failed += 1;
  console.error(`\n✗ ${reason}`);
});
const next = runs.values();
const worker = async () => {
  for (const { journey, device } of next) {
    try {
      await runJourney(browser, journey, device);
      passed += 1;
    } catch (error) {
      failed += 1;
      console.error(`\n✗ ${journey.name} (${device})\n${error instanceof Error ? error.message : error}`);
    }
  }
};
await Promise.all(Array.from({ length: Math.max(2, Math.ceil(availableParallelism() / 2)) }, worker));
await browser.close();
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
