/*
 * Loads the home page in a new browser page and compares the size of its scripts with
 * `FIRST_LOAD_LIMIT`.
 */
import { FIRST_LOAD_LIMIT, measureScriptSize } from '../tests/harness/scriptSize';
import type { Measure } from './harness/measure';

/** Scripts that a new guest loads with the home page. */
const firstLoad: Measure = async (browser, url) => {
  const page = await browser.newPage();
  // Called before `goto`, so that the first requests can be counted.
  const script = measureScriptSize(page);
  await page.goto(url);
  await page.waitForLoadState('networkidle');
  const value = await script();
  await page.close();
  return [{ name: 'Scripts of the first visit, compressed', value, unit: 'kB', limit: FIRST_LOAD_LIMIT }];
};

export default firstLoad;
