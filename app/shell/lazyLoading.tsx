import type { ReactStateDeclaration } from '@uirouter/react';
import { when } from 'mobx';
import { type ComponentType, type FunctionComponent, useEffect, useState } from 'react';
import { Alert } from '../shared/kit/Alert';
import { Button } from '../shared/kit/Button';
import { LoadingDots } from '../shared/kit/Loading';
import { wait } from '../shared/util/wait';
import type { Services } from './services';
import { texts } from './texts';

// Lazy-loaded pages, components and actions. All of them retry after a failure.

/** A chunk could not be loaded. */
export class ChunkLoadError extends Error {
  constructor(cause: unknown) {
    super(`Ooops, something went wrong, ${cause instanceof Error ? cause.message : cause}`, { cause });
  }
}

/** In milliseconds. */
const REPEAT_DELAY = 1000;

/**
 * Repeats a failed download once: a page can consist of many files, and a single lost one would be enough for an error
 * message. The delay lets the other files arrive or fail first, because a repeated import also fails with those that
 * are still pending.
 */
export async function loadChunk<Code>(load: () => Code | Promise<Code>): Promise<Code> {
  try {
    return await load();
  } catch (failure) {
    // `load` has repeated it already.
    if (failure instanceof ChunkLoadError) throw failure;
  }
  await wait(REPEAT_DELAY);
  try {
    return await load();
  } catch (failure) {
    throw new ChunkLoadError(failure);
  }
}

/** Caches the result of `load`. After a failure the next call tries again. */
export function loadOnce<Code>(load: () => Promise<Code>) {
  let fetching: Promise<Code> | undefined;
  return () => {
    fetching ??= loadChunk(load).catch((failure) => {
      fetching = undefined;
      throw failure;
    });
    return fetching;
  };
}

/** Route of a lazy-loaded page. Links only need this part of its state. */
export type PageRoute = Pick<ReactStateDeclaration, 'params' | 'url'> & { name: string; parentName?: string };

/** Pages in one chunk. Their routes are registered at start, the chunk is loaded with the first page. */
export type PageGroup = [
  routes: readonly PageRoute[],
  load: () => Promise<{ default: (services: Services) => ReactStateDeclaration[] }>,
];

export function lazyPages(services: Services, [routes, load]: PageGroup): ReactStateDeclaration[] {
  const fetch = loadOnce(load);
  /** The router repeats the transition afterwards. */
  async function lazyLoad() {
    const { default: createStates } = await fetch();
    const states = createStates(services);
    const { stateRegistry } = services.router;
    // Deregistering a state also removes its children.
    for (const { name } of routes) if (stateRegistry.get(name)) stateRegistry.deregister(name);
    return { states: routes.map((route) => ({ ...route, ...states.find(({ name }) => name === route.name) })) };
  }
  return routes.map((route) => ({ ...route, lazyLoad, data: { fetch } }));
}

/** In milliseconds. The delay doubles after each failure. */
const [FIRST_RETRY_DELAY, MAX_RETRY_DELAY] = [2000, 30_000];

const EmptyFallback = () => null;

/** Fallback of content that the shopper waits for. */
export const LoadingFallback = () => <LoadingDots />;

export interface LoadFailureProps {
  /** Loads the chunk. After another failure it reloads the page. */
  onRetry: () => Promise<unknown>;
}

const LoadFailure = ({ onRetry }: LoadFailureProps) => (
  <Alert type="warn-light" disableBorder smallText>
    {texts.moduleLoadFailed}{' '}
    <Button variant="link" onClick={() => void onRetry()}>
      {texts.retry}
    </Button>
  </Alert>
);

/**
 * Creates a component whose chunk is loaded on first render. Renders `Fallback` until then, and `Failure` after a
 * failure. With `LoadingFallback` the default is an error message. Retries in the background in any case.
 */
export function lazyComponent<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Fallback: FunctionComponent<NoInfer<Props>> = EmptyFallback,
  Failure: FunctionComponent<NoInfer<Props> & LoadFailureProps> = Fallback === LoadingFallback ? LoadFailure : Fallback,
): ComponentType<Props> {
  const fetch = loadOnce(load);
  let Component: ComponentType<Props> | undefined;
  async function tryLoad(setState: (state: 'failed' | 'loaded') => void) {
    try {
      Component = await fetch();
      setState('loaded');
    } catch (failure) {
      console.error(failure);
      setState('failed');
    }
    return Boolean(Component);
  }
  return function LazyComponent(props: Props) {
    const [state, setState] = useState<'loading' | 'failed' | 'loaded'>(Component ? 'loaded' : 'loading');
    const retry = async () => (await tryLoad(setState)) || reloadIfOnline(window.location.href);
    useEffect(() => {
      let isUnmounted = false;
      async function loadUntilSuccess() {
        for (let delay = FIRST_RETRY_DELAY; !isUnmounted; delay = Math.min(2 * delay, MAX_RETRY_DELAY)) {
          if (await tryLoad(setState)) return;
          await wait(delay);
        }
      }
      // Another instance may have loaded it between render and effect.
      if (Component) setState('loaded');
      else void loadUntilSuccess();
      return () => {
        isUnmounted = true;
      };
    }, []);
    if (Component) return <Component {...props} />;
    return state === 'failed' ? <Failure {...props} onRetry={retry} /> : <Fallback {...props} />;
  };
}

/** Loads the chunk of `app/actions.ts`: event handlers, and components that the first page doesn't need. */
export const loadActionsQuietly = loadOnce(() => import('../actions'));

/** In milliseconds after the first page, whose requests come first. */
const PREFETCH_DELAY = 1000;

/** Loads the chunk before the first click: on the first mouse movement, or after a delay for touch screens. */
export function prefetchActions({ rootScope }: Services) {
  const fetch = () => void loadActionsQuietly().catch(() => {});
  when(() => rootScope.hasInteracted, fetch);
  rootScope.on('firstStateChangeSuccess', () => void setTimeout(fetch, PREFETCH_DELAY));
}

/** Like `loadActionsQuietly`, but a failure shows an error message, and "Retry" continues the action. */
export const loadActions = (services: Services) => loadForAction(services, loadActionsQuietly);

/**
 * Loads code that an action of the shopper needs. A failure shows an error message, and "Retry" continues the action. If
 * it fails again, reloads the page. Rejects if the shopper closes the message.
 */
export async function loadForAction<Code>({ errorInspector }: Services, load: () => Promise<Code>): Promise<Code> {
  for (let attempt = 1; ; attempt++)
    try {
      return await load();
    } catch (failure) {
      if (attempt > 1 && (await reloadIfOnline(window.location.href))) return new Promise(() => {});
      if (!(await errorInspector.askToRetry(failure))) throw failure;
    }
}

/**
 * Loads the page from the server, unless it is unreachable. After a deployment the chunks of the previous build may be
 * missing.
 */
export async function reloadIfOnline(url: string) {
  const response = await fetch(url, { method: 'HEAD' }).catch(() => undefined);
  if (!response?.ok) return false;
  if (url !== window.location.href) window.history.pushState(null, '', url);
  window.location.reload();
  return true;
}
