import { LostCode, loadAnew } from './page';
import type { Services } from './services';

type Method = (...values: never[]) => unknown;

/** Methods that nobody needs the answer of at once. */
type Patient<Type> = Type extends Method
  ? [Exclude<ReturnType<Type>, void>] extends [PromiseLike<unknown>]
    ? Type
    : never
  : never;

/** A service as its callers have it while its code is late. What answers at once isn't there. */
export type Late<Service> = {
  [Name in keyof Service as Service[Name] extends Patient<Service[Name]> ? Name : never]: Service[Name] extends (
    ...values: infer Values
  ) => infer Answer
    ? (...values: Values) => Promise<Awaited<Answer>>
    : never;
};

/**
 * Fetches code that the shopper waits for, with all settings and texts. When it can't be had he is told, and the promise
 * rejects; the next call tries again.
 */
export async function fetchNeeded<Code>(services: Services, load: () => Promise<Code>): Promise<Code> {
  const { clientConfigService, errorInspector } = services;
  const loadAll = () => Promise.all([load(), clientConfigService.fetchLateConfig()]);
  try {
    const [code] = await loadAll();
    return code;
  } catch (failure) {
    void errorInspector.showLostConnection(() => loadAll().catch(() => loadAnew(window.location.href)));
    throw new LostCode(failure);
  }
}

/** Makes a service whose code comes with its first call. */
export const lateService =
  <Service extends object>(load: () => Promise<new (services: Services) => Service>) =>
  (services: Services) => {
    let made: Promise<Service> | undefined;
    async function call(name: string, values: unknown[]) {
      made ??= fetchNeeded(services, load).then((Service) => new Service(services));
      const service = await made.catch((failure) => {
        made = undefined;
        throw failure;
      });
      return (service as Record<string, (...values: unknown[]) => unknown>)[name]?.(...values);
    }
    return new Proxy({} as Record<string, Method>, {
      get(methods, name) {
        // It is no promise itself, whoever waits for it.
        if (typeof name === 'symbol' || name === 'then') return undefined;
        methods[name] ??= (...values) => call(name, values);
        return methods[name];
      },
    }) as Late<Service>;
  };
