import type { OutsideRouteModule } from './index';

const parseLines = (text: string) =>
  text
    .split('\n')
    .filter(Boolean)
    .map((line) => JSON.parse(line));

/** Error reporting and real user monitoring. */
export const reports: OutsideRouteModule = (outside, world) => {
  outside.post('/api/:project/envelope/', async ({ req, json }) => {
    // The first line is the envelope header. Each item has a header line and a body line.
    const [, ...items] = parseLines(await req.text());
    for (const [index, body] of items.entries())
      if (index % 2) world.outsideRequests.push({ service: 'errorReporting', path: req.path, body });
    return json({});
  });
  outside.post('/api/v2/rum', async ({ req, json }) => {
    for (const body of parseLines(await req.text()))
      world.outsideRequests.push({ service: 'monitoring', path: req.path, body });
    return json({});
  });
};
