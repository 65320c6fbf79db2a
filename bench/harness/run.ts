// Runs the benchmarks in `bench/` on the built shop: all, or those whose file name contains one of the arguments. Fails
// if a result exceeds its limit.
import { readdirSync } from 'node:fs';
import { chromium } from 'playwright-core';
import type { ProfileName } from '../../sandbox/profiles';
import { serveShop } from '../../sandbox/serve';
import { findBrowser } from '../../scripts/browser.mjs';
import type { Measure } from './measure';

const { url, sandbox } = await serveShop(0, process.env.PROFILE as ProfileName | undefined);
const browser = await chromium.launch({ executablePath: findBrowser() });
let isLimitExceeded = false;
const filters = process.argv.slice(2);
const files = readdirSync(new URL('..', import.meta.url)).filter((name) => name.endsWith('.ts'));
for (const file of files.filter((name) => !filters.length || filters.some((filter) => name.includes(filter)))) {
  const { default: measure }: { default: Measure } = await import(`../${file}`);
  for (const { name, value, unit, limit } of await measure(browser, url, sandbox)) {
    isLimitExceeded ||= limit !== undefined && value > limit;
    console.log(`${name}: ${Math.round(value)} ${unit}${limit === undefined ? '' : ` (limit ${limit})`}`);
  }
}
await browser.close();
process.exit(isLimitExceeded ? 1 : 0);
