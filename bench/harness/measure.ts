import type { Browser, Page } from 'playwright-core';
import type { createSandbox } from '../../sandbox/server';

interface Figure {
  name: string;
  value: number;
  unit: 'kB' | 'ms' | 'cells';
  limit?: number;
}

export type Sandbox = ReturnType<typeof createSandbox>;

/** Is given a browser, the shop's address and its server. */
export type Measure = (browser: Browser, url: string, sandbox: Sandbox) => Promise<Figure[]>;

/** The median. */
export const median = (values: number[]) =>
  [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)] as number;

/** The middle one of several runs. */
export async function measureMedian(measure: () => Promise<number>, runs = 7): Promise<number> {
  const values: number[] = [];
  for (let run = 0; run < runs; run += 1) values.push(await measure());
  return median(values);
}

/** Milliseconds of the thread's own time in script, from the act until the page has drawn what comes of it. */
export async function scriptTime(page: Page, act: () => Promise<unknown>): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const spent = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? 0) * 1000;
  };
  const before = await spent();
  await act();
  await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))));
  const time = (await spent()) - before;
  await session.detach();
  return time;
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  args: { name?: string };
  /** Microseconds of the thread's own time: other programs of the machine don't count. */
  tdur?: number;
}

/** Milliseconds of the longest task of the page's main thread while something happens. */
export async function longestTask(page: Page, happen: () => Promise<unknown>) {
  const events: TraceEvent[] = [];
  const tracing = await page.context().newCDPSession(page);
  tracing.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  await tracing.send('Tracing.start', { traceConfig: { includedCategories: ['toplevel'] } });
  await happen();
  const complete = new Promise((resolve) => tracing.once('Tracing.tracingComplete', resolve));
  await tracing.send('Tracing.end');
  await complete;
  await tracing.detach();
  const thread = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;
  const main = events.filter(({ args }) => args.name === 'CrRendererMain').map(thread);
  const tasks = events.filter((event) => event.name.endsWith('RunTask') && main.includes(thread(event)));
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000;
}
