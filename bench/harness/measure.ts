import type { Browser, Locator, Page } from 'playwright-core';
import type { createSandbox } from '../../sandbox/server';

interface Result {
  name: string;
  value: number;
  unit: 'kB' | 'ms' | 'cells';
  limit?: number;
}

export type Sandbox = ReturnType<typeof createSandbox>;

/** A benchmark. Returns its results. */
export type Measure = (browser: Browser, url: string, sandbox: Sandbox) => Promise<Result[]>;

export const median = (values: number[]) =>
  [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)] as number;

/** Returns the median of several runs. */
export async function measureMedian(measure: () => Promise<number>, runs = 7): Promise<number> {
  const values: number[] = [];
  for (let run = 0; run < runs; run += 1) values.push(await measure());
  return median(values);
}

/** Returns the script time of an action in milliseconds of CPU time, including the next rendering. */
export async function scriptTime(page: Page, action: () => Promise<unknown>): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const readScriptTime = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? 0) * 1000;
  };
  const before = await readScriptTime();
  await action();
  await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))));
  const time = (await readScriptTime()) - before;
  await session.detach();
  return time;
}

/** Returns the script time of a click, without the checks of Playwright's `click`. */
export async function clickTime(page: Page, element: Locator) {
  // Needed for each click: banners that appear late move the element.
  const box = await element.boundingBox();
  if (!box) throw new Error(`Not visible: ${element}`);
  return scriptTime(page, () => page.mouse.click(box.x + box.width / 2, box.y + box.height / 2));
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  args: { name?: string };
  /** CPU time in microseconds, independent of other processes. */
  tdur?: number;
}

/** Returns the longest task of the page's main thread during an action, in milliseconds. */
export async function longestTask(page: Page, action: () => Promise<unknown>) {
  const events: TraceEvent[] = [];
  const tracing = await page.context().newCDPSession(page);
  tracing.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  await tracing.send('Tracing.start', { traceConfig: { includedCategories: ['toplevel'] } });
  await action();
  const complete = new Promise((resolve) => tracing.once('Tracing.tracingComplete', resolve));
  await tracing.send('Tracing.end');
  await complete;
  await tracing.detach();
  const thread = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;
  const main = events.filter(({ args }) => args.name === 'CrRendererMain').map(thread);
  const tasks = events.filter((event) => event.name.endsWith('RunTask') && main.includes(thread(event)));
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000;
}
