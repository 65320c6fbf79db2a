/** Simulates a connection that breaks before the response arrives: `fetch` rejects with a `TypeError`. */
export class ConnectionError extends TypeError {
  constructor() {
    super('Failed to fetch');
  }
}

interface Fault {
  /** "PUT /cart". A segment ":id" matches any, "GET *" all requests of this method, "*" all requests. */
  route: string;
  times: number;
  respond?: () => Response | Promise<Response>;
  wait?: () => Promise<unknown>;
  losesResponse?: true;
}

const matches = (route: string, method: string, path: string) => {
  const [wanted, pattern = ''] = route.split(' ');
  if (route === '*' || route === `${method} *`) return true;
  const segments = path.split('/');
  const expected = pattern.split('/');
  return (
    wanted === method &&
    expected.length === segments.length &&
    expected.every((segment, index) => segment.startsWith(':') || segment === segments[index])
  );
};

/** Fault injection, for tests and for the page "Test controls". */
export function createFaults() {
  let isOffline = false;
  let faults: Fault[] = [];
  const receivedRoutes = new Set<string>();
  const consumeFault = (method: string, path: string, kind: 'wait' | 'respond' | 'losesResponse') => {
    const fault = faults.find(
      (candidate) => candidate[kind] !== undefined && candidate.times > 0 && matches(candidate.route, method, path),
    );
    if (fault) fault.times -= 1;
    return fault;
  };
  return {
    /** Rejects the next requests of the route with this status. */
    fail: (route: string, status: number, times = 1, body: object = {}, headers: Record<string, string> = {}) =>
      void faults.push({
        route,
        times,
        respond: () =>
          Response.json(
            { status, error: status * 100, message: 'Something went wrong.', ...body },
            { status, headers },
          ),
      }),
    /** Replaces the response of the next requests. The returned function stops it. */
    respondWith(route: string, respond: NonNullable<Fault['respond']>, times = 1) {
      const fault: Fault = { route, times, respond };
      faults.push(fault);
      return () => {
        fault.times = 0;
      };
    },
    /** Delays the next requests, in milliseconds. Aborted ones are dropped. */
    delay: (route: string, ms: number, times = 1) =>
      void faults.push({ route, times, wait: () => new Promise((resolve) => setTimeout(resolve, ms)) }),
    /** Holds the next request until the returned function is called. */
    holdRequest(route: string) {
      let release = () => {};
      const released = new Promise<void>((resolve) => {
        release = resolve;
      });
      faults.push({ route, times: 1, wait: () => released });
      return release;
    },
    /** Processes the next requests, but loses their responses. */
    loseResponse: (route: string, times = 1) => void faults.push({ route, times, losesResponse: true }),
    /** Loses the next requests: they are not processed. */
    loseRequest: (route: string, times = 1) =>
      void faults.push({ route, times, respond: () => Promise.reject(new ConnectionError()) }),
    /** Fails all requests without processing them. */
    setOffline: (on = true) => {
      isOffline = on;
    },
    /** Faults that have not occurred yet. */
    getPending: (): readonly Pick<Fault, 'route' | 'times'>[] => faults.filter(({ times }) => times > 0),
    clear: () => {
      faults = [];
    },
    /** Routes of all requests so far. */
    receivedRoutes,
    async beforeRequest(method: string, path: string, { signal }: Request): Promise<Response | undefined> {
      receivedRoutes.add(`${method} ${path}`);
      if (isOffline) throw new ConnectionError();
      await consumeFault(method, path, 'wait')?.wait?.();
      if (signal.aborted) return new Response();
      return consumeFault(method, path, 'respond')?.respond?.();
    },
    /** Called after the request was processed. */
    afterRequest(method: string, path: string) {
      if (consumeFault(method, path, 'losesResponse')) throw new ConnectionError();
    },
  };
}

export type Faults = ReturnType<typeof createFaults>;
