import { onTestFinished, vi } from 'vitest';
import { startServices } from '../testing';

type Fields = Record<string, unknown>;

/** Starts a shop with loaded analytics providers, but without their libraries: commands stay in the queues. */
export async function openWithAnalytics(...options: Parameters<typeof startServices>) {
  for (const name of ['dataLayer', 'analytics'] as const) delete window[name];
  const shop = startServices(...options);
  const { analytics, auth } = shop.services;
  await auth.ready();
  analytics.initProviders();
  analytics.flush();
  // The first test of a file also loads the chunk of the providers.
  await vi.waitUntil(() => window.dataLayer?.splice(0).length, { timeout: 10_000 });
  // Don't leave queued events to the next test.
  onTestFinished(() => analytics.flush());

  /** Sends queued events as on `pagehide`. */
  async function flush() {
    analytics.flush();
    await new Promise((resolve) => setTimeout(resolve));
  }
  return {
    ...shop,
    /** Records of the data layer since the last call, without page views. */
    async takeRecords() {
      await flush();
      const records = (window.dataLayer ?? []) as Fields[];
      return records.splice(0).filter(({ event }) => event !== 'pageview');
    },
    /** Named events since the last call, with their fields. */
    async takeEvents() {
      await flush();
      const calls = window.analytics as unknown as [method: string, name: string, properties: { data: Fields }][];
      const named = calls.splice(0).filter(([method]) => method === 'track');
      return named.map(([, name, { data }]): [string, Fields] => [name, data]);
    },
  };
}
