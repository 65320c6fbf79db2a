import type { OutsideArea } from './index';

const lines = (text: string) =>
  text
    .split('\n')
    .filter(Boolean)
    .map((line) => JSON.parse(line));

/** Takes errors and what is measured of real sessions. */
export const reports: OutsideArea = (outside, world) => {
  outside.post('/api/:project/envelope/', async ({ req, json }) => {
    // Its own head, then a head before each report.
    const [, ...items] = lines(await req.text());
    for (const [at, body] of items.entries())
      if (at % 2) world.sent.push({ party: 'errorReporting', path: req.path, body });
    return json({});
  });
  outside.post('/api/v2/rum', async ({ req, json }) => {
    for (const body of lines(await req.text())) world.sent.push({ party: 'monitoring', path: req.path, body });
    return json({});
  });
};
