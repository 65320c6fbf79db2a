import type { Profile } from '../sandbox/profiles';
import { serveShop } from '../sandbox/serve';
import { openWithLines } from './cart';
import { type Measure, median } from './harness/measure';

const PRESSES = 31;

const NOBODY: Profile = {
  config: {
    datadog: { rumApplicationId: '' },
    elevaate: { enabled: false },
    googleTagManagerID: '',
    segmentID: '',
    sentryClientDSN: '',
  },
};

/** What a press costs more when all outside parties are told of it. */
const parties: Measure = async (browser) => {
  const shops = await Promise.all([serveShop(0, NOBODY), serveShop(0, 'parties')]);
  const pages = [];
  for (const { url, sandbox } of shops) pages.push(await openWithLines(browser, url, sandbox));
  // The last party to come.
  while (!shops[1].sandbox.outsideRequests.some(({ party }) => party === 'monitoring'))
    await new Promise((resolve) => setTimeout(resolve, 100));

  const times: number[][] = pages.map(() => []);
  // In turn, so that whatever else the machine does counts for both.
  for (let press = 0; press < PRESSES; press += 1)
    for (const [at, page] of pages.entries()) times[at]?.push(await page.press());
  for (const { page } of pages) await page.close();
  for (const { close } of shops) close();
  const [without = 0, withAll = 0] = times.map(median);
  return [{ name: 'Script of that press for all outside parties', value: withAll - without, unit: 'ms', limit: 1 }];
};

export default parties;
