import type { ReactStateDeclaration } from '@uirouter/react';
import { type ComponentType, useEffect, useState } from 'react';
import { Alert } from '../shared/kit/Alert';
import { LoadingDots } from '../shared/kit/Loading';
import type { Services } from './services';
import { texts } from './texts';

// Code that comes later: pages, components, and what follows a press. All three try again after a failure.

/** Code could not be fetched. */
export class ChunkLoadError extends Error {
  constructor(cause: unknown) {
    super(`Ooops, something went wrong, ${cause instanceof Error ? cause.message : cause}`, { cause });
  }
}

/** Fetches once; after a failure the next call tries again. */
export function loadOnce<Code>(load: () => Promise<Code>) {
  let fetching: Promise<Code> | undefined;
  return () => {
    fetching ??= load().catch((failure) => {
      fetching = undefined;
      throw new ChunkLoadError(failure);
    });
    return fetching;
  };
}

/** Where a page stands: all that links to it need. */
export type PageRoute = Pick<ReactStateDeclaration, 'params' | 'url'> & { name: string; parentName?: string };

/** The addresses of a group of pages, which are known from the start, and the code that comes with the first of them. */
export type PageGroup = [
  addresses: readonly PageRoute[],
  load: () => Promise<{ default: (services: Services) => ReactStateDeclaration[] }>,
];

export function lazyPages(services: Services, [addresses, load]: PageGroup): ReactStateDeclaration[] {
  const fetch = loadOnce(load);
  /** The router tries the change of page again afterwards. */
  async function lazyLoad() {
    const { default: make } = await fetch();
    const made = make(services);
    const { stateRegistry } = services.router;
    // Those below a state go with it.
    for (const { name } of addresses) if (stateRegistry.get(name)) stateRegistry.deregister(name);
    return { states: addresses.map((address) => ({ ...address, ...made.find(({ name }) => name === address.name) })) };
  }
  return addresses.map((address) => ({ ...address, lazyLoad, data: { fetch } }));
}

/** Milliseconds until a component that could not be fetched is asked for again. They double each time. */
const FIRST_RETRY_DELAY = 2000;

const Nothing = () => null;

/** For what the shopper waits for. */
export const LoadingFallback = () => <LoadingDots />;

/**
 * A component whose code comes when it first shows. `Waiting` keeps its place. With `Dots` the shopper waits for it, and
 * is told when it can't be had; it shows all the same as soon as it is there.
 */
export function lazyComponent<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Waiting: ComponentType<NoInfer<Props>> = Nothing,
): ComponentType<Props> {
  const fetch = loadOnce(load);
  let Component: ComponentType<Props> | undefined;
  return function Later(props: Props) {
    const [state, setState] = useState<'waiting' | 'failed' | 'there'>(Component ? 'there' : 'waiting');
    useEffect(() => {
      let isOver = false;
      async function fetchUntilThere() {
        for (let pause = FIRST_RETRY_DELAY; !isOver; pause *= 2)
          try {
            Component = await fetch();
            return setState('there');
          } catch (failure) {
            console.error(failure);
            setState('failed');
            await new Promise((resolve) => setTimeout(resolve, pause));
          }
      }
      // For another one it may have come since this one was drawn.
      if (Component) setState('there');
      else void fetchUntilThere();
      return () => {
        isOver = true;
      };
    }, []);
    if (Component) return <Component {...props} />;
    if (state !== 'failed' || Waiting !== LoadingFallback) return <Waiting {...props} />;
    return (
      <Alert type="warn-light" disableBorder smallText>
        {texts.moduleLoadFailed}
      </Alert>
    );
  };
}

/** What follows a press: in one file. */
export const loadActionsQuietly = loadOnce(() => import('../actions'));

/** Milliseconds that the first page has the connection to itself. */
const PREFETCH_DELAY = 1000;

/** It is there before the first press. A mouse announces that by moving, a finger doesn't. */
export function prefetchActions({ rootScope }: Services) {
  const fetch = () => void loadActionsQuietly().catch(() => {});
  rootScope.on('firstAction', fetch);
  rootScope.on('firstStateChangeSuccess', () => void setTimeout(fetch, PREFETCH_DELAY));
}

/** The same for something that the shopper has asked for: he is told when it can't be had. `goOn` follows his retry. */
export async function loadActions({ errorInspector }: Services, goOn?: () => unknown) {
  try {
    return await loadActionsQuietly();
  } catch (failure) {
    void errorInspector.showConnectionError(() => loadActionsQuietly().then(goOn, () => reloadIfOnline(window.location.href)));
    throw failure;
  }
}

/** A newer shop may have taken the place of this one's code. It opens the page, unless the connection is lost. */
export async function reloadIfOnline(address: string) {
  const reply = await fetch(address, { method: 'HEAD' }).catch(() => undefined);
  if (!reply?.ok) return false;
  if (address !== window.location.href) window.history.pushState(null, '', address);
  window.location.reload();
  return true;
}
