import type { Browser } from 'playwright-core';

export interface Figure {
  name: string;
  value: number;
  unit: 'kB' | 'ms' | 'cells';
  limit?: number;
}

/** Is given a browser and the shop's address. */
export type Measure = (browser: Browser, url: string) => Promise<Figure[]>;

/** The middle one of several runs. */
export async function median(measure: () => Promise<number>, runs = 7): Promise<number> {
  const values: number[] = [];
  for (let run = 0; run < runs; run += 1) values.push(await measure());
  return values.sort((one, other) => one - other)[Math.floor(runs / 2)] as number;
}
