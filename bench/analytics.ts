import type { Profile } from '../sandbox/profiles';
import { serveShop } from '../sandbox/serve';
import { openWithLargeCart } from './cart';
import { type Measure, median } from './harness/measure';

const CLICKS = 31;

const WITHOUT_SERVICES: Profile = {
  config: {
    datadog: { rumApplicationId: '' },
    elevaate: { enabled: false },
    googleTagManagerID: '',
    segmentID: '',
    sentryClientDSN: '',
  },
};

/** Additional time of a click on "+" if all third-party services are enabled. */
const analytics: Measure = async (browser) => {
  const shops = await Promise.all([serveShop(0, WITHOUT_SERVICES), serveShop(0, 'thirdParties')]);
  const pages = [];
  for (const { url, sandbox } of shops) pages.push(await openWithLargeCart(browser, url, sandbox));
  // Wait for the service that starts last.
  while (!shops[1].sandbox.outsideRequests.some(({ service }) => service === 'monitoring'))
    await new Promise((resolve) => setTimeout(resolve, 100));

  const times: number[][] = pages.map(() => []);
  // Alternating, so that other load on the machine affects both.
  for (let click = 0; click < CLICKS; click += 1)
    for (const [index, page] of pages.entries()) times[index]?.push(await page.measureClick());
  for (const { page } of pages) await page.close();
  for (const { close } of shops) close();
  const [without = 0, withAll = 0] = times.map(median);
  return [
    {
      name: 'Additional script time of a click on "+" with all third-party services',
      value: withAll - without,
      unit: 'ms',
      limit: 1,
    },
  ];
};

export default analytics;
