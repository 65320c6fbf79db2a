// Runs the benchmarks in `bench/` on the built shop: all, or those whose file name contains one of the arguments. Fails
// if a result exceeds its limit, and lists these again at the end.
import { readdirSync } from 'node:fs';
import { chromium } from 'playwright-core';
import type { ProfileName } from '../../sandbox/profiles';
import { serveShop } from '../../sandbox/serve';
import { findBrowser } from '../../scripts/browser.mjs';
import type { Measure } from './measure';

const { url, sandbox } = await serveShop(0, process.env.PROFILE as ProfileName | undefined);
const browser = await chromium.launch({ executablePath: findBrowser() });
const exceeded: string[] = [];
const filters = process.argv.slice(2);
const files = readdirSync(new URL('..', import.meta.url)).filter((name) => name.endsWith('.ts'));
for (const file of files.filter((name) => !filters.length || filters.some((filter) => name.includes(filter)))) {
  const { default: measure }: { default: Measure } = await import(`../${file}`);
  for (const { name, value, unit, limit } of await measure(browser, url, sandbox)) {
    const limitText = limit === undefined ? '' : ` (limit ${limit})`;
    const result = `${name}: ${Math.round(value * 10) / 10} ${unit}${limitText}`;
    console.log(result);
    if (limit !== undefined && value > limit) exceeded.push(result);
  }
}
await browser.close();
if (exceeded.length) console.error(`\n✗ Limit exceeded:\n${exceeded.join('\n')}`);
process.exit(exceeded.length ? 1 : 0);
