import { onTestFinished, vi } from 'vitest';
import { startServices } from '../testing';

type Fields = Record<string, unknown>;

/** A storefront whose outside parties have come, without their libraries: what they are told waits in their lists. */
export async function openHeard(...options: Parameters<typeof startServices>) {
  for (const name of ['dataLayer', 'analytics'] as const) delete window[name];
  const shop = startServices(...options);
  const { analytics, auth } = shop.services;
  await auth.ready();
  analytics.initProviders();
  analytics.flush();
  // The first one of a file has the back ends' code to load.
  await vi.waitUntil(() => window.dataLayer?.splice(0).length, { timeout: 10_000 });
  // Nothing is left for the next test to hear.
  onTestFinished(() => analytics.flush());

  /** As if the page were left: everything goes out at once. */
  async function leave() {
    analytics.flush();
    await new Promise((resolve) => setTimeout(resolve));
  }
  return {
    ...shop,
    /** What the tag manager has been told since, beside the pages. */
    async records() {
      await leave();
      const records = (window.dataLayer ?? []) as Fields[];
      return records.splice(0).filter(({ event }) => event !== 'pageview');
    },
    /** Names and fields of the named events since. */
    async events() {
      await leave();
      const calls = window.analytics as unknown as [method: string, name: string, properties: { data: Fields }][];
      const named = calls.splice(0).filter(([method]) => method === 'track');
      return named.map(([, name, { data }]): [string, Fields] => [name, data]);
    },
  };
}
