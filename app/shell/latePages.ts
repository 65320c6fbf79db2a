import type { ReactStateDeclaration, ResolvableLiteral } from '@uirouter/react';
import { LostCode, prefetch } from './page';
import { addServices, type FeatureModule, inOrder, type Services } from './services';

/** Where a page stands: all that links to it need. */
export type PageAddress = Pick<ReactStateDeclaration, 'params' | 'url'> & { name: string; under?: string };

/**
 * States of pages that most visits do without. Their addresses are known from the start; what they show and fetch, and
 * the services that only they use, come as a module of their own with the first of them.
 */
export function latePages(
  services: Services,
  addresses: readonly PageAddress[],
  load: () => Promise<FeatureModule>,
): ReactStateDeclaration[] {
  let fetching: Promise<ReactStateDeclaration[]> | undefined;

  async function fetchStates() {
    const [late] = await Promise.all([load(), services.clientConfigService.fetchLateConfig()]);
    const modules = inOrder(late);
    for (const module of modules) addServices(services, module.services);
    for (const module of modules) module.run?.(services);
    const states = modules.flatMap((module) => module.states?.(services) ?? []);
    return addresses.map((address) => ({ ...address, ...states.find(({ name }) => name === address.name) }));
  }

  function fetchOnce() {
    fetching ??= fetchStates().catch((failure) => {
      fetching = undefined;
      throw new LostCode(failure);
    });
    return fetching;
  }

  /** The router tries the change of page again afterwards. */
  async function lazyLoad() {
    const states = await fetchOnce();
    const { stateRegistry } = services.router;
    // Those below a state go with it.
    for (const { name } of addresses) if (stateRegistry.get(name)) stateRegistry.deregister(name);
    return { states };
  }

  return addresses.map((address) => ({
    ...address,
    lazyLoad,
    // For those who fetch the code of a page that is likely to be opened.
    resolve: [
      {
        token: 'loadCtrl',
        async resolveFn() {
          const state = (await fetchOnce()).find(({ name }) => name === address.name);
          prefetch((state?.resolve ?? []) as ResolvableLiteral[]);
        },
      },
    ],
  }));
}
