import type { ReactStateDeclaration } from '@uirouter/react';
import { type ComponentType, useEffect, useState } from 'react';
import { Alert } from '../shared/kit/Alert';
import { LoadingDots } from '../shared/kit/Loading';
import type { Services } from './services';
import { texts } from './texts';

// Code that comes later: pages, components, and what follows a press. All three try again after a failure.

/** Code could not be fetched. */
export class LostCode extends Error {
  constructor(cause: unknown) {
    super(`Ooops, something went wrong, ${cause instanceof Error ? cause.message : cause}`, { cause });
  }
}

/** Fetches once; after a failure the next call tries again. */
export function once<Code>(load: () => Promise<Code>) {
  let fetching: Promise<Code> | undefined;
  return () => {
    fetching ??= load().catch((failure) => {
      fetching = undefined;
      throw new LostCode(failure);
    });
    return fetching;
  };
}

/** Where a page stands: all that links to it need. */
export type PageAddress = Pick<ReactStateDeclaration, 'params' | 'url'> & { name: string; under?: string };

/** The addresses of a group of pages, which are known from the start, and the code that comes with the first of them. */
export type PageGroup = [
  addresses: readonly PageAddress[],
  load: () => Promise<{ default: (services: Services) => ReactStateDeclaration[] }>,
];

export function laterPages(services: Services, [addresses, load]: PageGroup): ReactStateDeclaration[] {
  const fetch = once(load);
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
const FIRST_PAUSE = 2000;

const Nothing = () => null;

/** For what the shopper waits for. */
export const Dots = () => <LoadingDots />;

/**
 * A component whose code comes when it first shows. `Waiting` keeps its place. With `Dots` the shopper waits for it, and
 * is told when it can't be had; it shows all the same as soon as it is there.
 */
export function later<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Waiting: ComponentType<NoInfer<Props>> = Nothing,
): ComponentType<Props> {
  const fetch = once(load);
  let Component: ComponentType<Props> | undefined;
  return function Later(props: Props) {
    const [state, setState] = useState<'waiting' | 'failed' | 'there'>(Component ? 'there' : 'waiting');
    useEffect(() => {
      let isOver = false;
      async function fetchUntilThere() {
        for (let pause = FIRST_PAUSE; !isOver; pause *= 2)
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
    if (state !== 'failed' || Waiting !== Dots) return <Waiting {...props} />;
    return (
      <Alert type="warn-light" disableBorder smallText>
        {texts.moduleLoadFailed}
      </Alert>
    );
  };
}

/** What follows a press: in one file. */
export const fetchActions = once(() => import('../actions'));

/** Milliseconds that the first page has the connection to itself. */
const PAUSE = 1000;

/** It is there before the first press. A mouse announces that by moving, a finger doesn't. */
export function prepareActions({ rootScope }: Services) {
  const fetch = () => void fetchActions().catch(() => {});
  rootScope.on('firstAction', fetch);
  rootScope.on('firstStateChangeSuccess', () => void setTimeout(fetch, PAUSE));
}

/** The same for something that the shopper has asked for: he is told when it can't be had. `goOn` follows his retry. */
export async function actions({ errorInspector }: Services, goOn?: () => unknown) {
  try {
    return await fetchActions();
  } catch (failure) {
    void errorInspector.showLostConnection(() => fetchActions().then(goOn, () => loadAnew(window.location.href)));
    throw failure;
  }
}

/** A newer shop may have taken the place of this one's code. It opens the page, unless the connection is lost. */
export async function loadAnew(address: string) {
  const reply = await fetch(address, { method: 'HEAD' }).catch(() => undefined);
  if (!reply?.ok) return false;
  if (address !== window.location.href) window.history.pushState(null, '', address);
  window.location.reload();
  return true;
}
