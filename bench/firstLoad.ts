import { measureScriptSize, FIRST_LOAD_LIMIT } from '../tests/harness/scriptSize';
import type { Measure } from './harness/measure';

/** The home page as a new guest meets it. */
const firstLoad: Measure = async (browser, url) => {
  const page = await browser.newPage();
  const script = measureScriptSize(page);
  await page.goto(url);
  await page.waitForLoadState('networkidle');
  const value = await script();
  await page.close();
  return [{ name: "Script of the home page's first load, compressed", value, unit: 'kB', limit: FIRST_LOAD_LIMIT }];
};

export default firstLoad;
