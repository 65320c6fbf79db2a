/*
 * Finds the host of a provider's library and prepares the globals that collect commands until the
 * library runs. A global that already exists is kept, so creating a queue twice loses nothing.
 */
import type { ClientConfig } from '../../shell/config/config';
import type { ProviderConfig } from './analyticsDispatcher';

type Call = (...values: unknown[]) => unknown;

declare global {
  interface Window {
    dataLayer?: unknown[];
    ga?: Call & { q?: unknown[][] };
    analytics?: Record<'identify' | 'page' | 'track' | 'reset', Call>;
  }
}

/** Hosts of the providers' libraries. Providers of the phone app have plug-ins instead. */
const HOSTS: Partial<Record<ProviderConfig['name'], keyof ClientConfig['outsideHosts']>> = {
  googleTagManager: 'tagManager',
  googleAnalytics: 'webAnalytics',
  segment: 'eventCollection',
  hotjar: 'recording',
};

export function getHost({ outsideHosts }: ClientConfig, { name }: ProviderConfig) {
  const host = HOSTS[name];
  return host && outsideHosts[host];
}

/** Creates the global queue that a provider's library processes once it is loaded. */
export function createCommandQueue({ name, instance }: ProviderConfig) {
  if (name === 'googleTagManager') window.dataLayer ??= [];
  // The function looks up window.ga at each call: ga('send', 'x') adds ['send', 'x'] to q, and
  // does nothing if the ga of that moment has no q.
  if (name === 'googleAnalytics')
    window.ga ??= Object.assign((...command: unknown[]) => window.ga?.q?.push(command), { q: [] });
  if (name === 'segment' && !instance) window.analytics ??= createCallQueue('identify', 'page', 'track', 'reset');
}

/**
 * The methods sit on the array that they fill: track('x', 1) appends ['track', 'x', 1]. One shared
 * array keeps the order of calls across methods.
 */
function createCallQueue<Name extends string>(...names: Name[]) {
  const calls: unknown[] = [];
  const methods = names.map((name) => [name, (...values: unknown[]) => calls.push([name, ...values])]);
  return Object.assign(calls, Object.fromEntries(methods)) as unknown as Record<Name, Call>;
}
