interface Fault {
  /** "PUT /cart". A segment ":id" matches any, "GET *" all requests of this method. */
  route: string;
  times: number;
  respond?: () => Response | Promise<Response>;
  wait?: () => Promise<unknown>;
  losesResponse?: true;
}

const matches = (route: string, method: string, path: string) => {
  const [wanted, pattern = ''] = route.split(' ');
  if (route === `${method} *`) return true;
  const segments = path.split('/');
  const expected = pattern.split('/');
  return (
    wanted === method &&
    expected.length === segments.length &&
    expected.every((segment, index) => segment.startsWith(':') || segment === segments[index])
  );
};

/** Fault injection for tests. */
export function createFaults() {
  let isOffline = false;
  const faults: Fault[] = [];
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
    /** Fails all requests without processing them. */
    setOffline: (on = true) => {
      isOffline = on;
    },
    async beforeRequest(method: string, path: string, { signal }: Request): Promise<Response | undefined> {
      if (isOffline) throw new TypeError('Failed to fetch');
      await consumeFault(method, path, 'wait')?.wait?.();
      if (signal.aborted) return new Response();
      return consumeFault(method, path, 'respond')?.respond?.();
    },
    /** Called after the request was processed. */
    afterRequest(method: string, path: string) {
      if (consumeFault(method, path, 'losesResponse')) throw new TypeError('Failed to fetch');
    },
  };
}
