// Measures the built shop in a real browser, with what each file beside this folder measures: all, or those whose name
// holds a given word. Fails above a limit.
import { readdirSync } from 'node:fs';
import { chromium } from 'playwright-core';
import type { ProfileName } from '../../sandbox/profiles';
import { serveShop } from '../../sandbox/serve';
import { findBrowser } from '../../scripts/browser.mjs';
import type { Measure } from './measure';

const { url, sandbox } = await serveShop(0, process.env.PROFILE as ProfileName | undefined);
const browser = await chromium.launch({ executablePath: findBrowser() });
let isOver = false;
const words = process.argv.slice(2);
const files = readdirSync(new URL('..', import.meta.url)).filter((name) => name.endsWith('.ts'));
for (const file of files.filter((name) => !words.length || words.some((word) => name.includes(word)))) {
  const { default: measure }: { default: Measure } = await import(`../${file}`);
  for (const { name, value, unit, limit } of await measure(browser, url, sandbox)) {
    isOver ||= limit !== undefined && value > limit;
    console.log(`${name}: ${Math.round(value)} ${unit}${limit === undefined ? '' : ` (limit ${limit})`}`);
  }
}
await browser.close();
process.exit(isOver ? 1 : 0);
