interface Fault {
  /** "PUT /cart"; a segment ":id" stands for any, and "GET *" for all requests of the kind. */
  route: string;
  times: number;
  respond?: () => Response | Promise<Response>;
  wait?: () => Promise<unknown>;
  isLost?: true;
}

const matches = (route: string, method: string, path: string) => {
  const [wanted, pattern = ''] = route.split(' ');
  if (route === `${method} *`) return true;
  const segments = path.split('/');
  const expected = pattern.split('/');
  return (
    wanted === method &&
    expected.length === segments.length &&
    expected.every((segment, at) => segment.startsWith(':') || segment === segments[at])
  );
};

/** What goes wrong on purpose. */
export function createFaults() {
  let isOffline = false;
  const troubles: Fault[] = [];
  const take = (method: string, path: string, kind: 'wait' | 'respond' | 'isLost') => {
    const trouble = troubles.find(
      (one) => one[kind] !== undefined && one.times > 0 && matches(one.route, method, path),
    );
    if (trouble) trouble.times -= 1;
    return trouble;
  };
  return {
    /** The next requests of the route are refused. */
    fail: (route: string, status: number, times = 1, body: object = {}, headers: Record<string, string> = {}) =>
      void troubles.push({
        route,
        times,
        respond: () =>
          Response.json(
            { status, error: status * 100, message: 'Something went wrong.', ...body },
            { status, headers },
          ),
      }),
    /** The next requests of the route get something else in place of their answer, at most until the result is called. */
    respondWith(route: string, respond: NonNullable<Fault['respond']>, times = 1) {
      const trouble: Fault = { route, times, respond };
      troubles.push(trouble);
      return () => {
        trouble.times = 0;
      };
    },
    /** The next requests of the route arrive later, unless they are called back before. */
    delay: (route: string, ms: number, times = 1) =>
      void troubles.push({ route, times, wait: () => new Promise((resolve) => setTimeout(resolve, ms)) }),
    /** The next request of the route arrives once the result is called. */
    holdRequest(route: string) {
      let letThrough = () => {};
      const isLetThrough = new Promise<void>((resolve) => {
        letThrough = resolve;
      });
      troubles.push({ route, times: 1, wait: () => isLetThrough });
      return letThrough;
    },
    /** The next requests of the route are done, and nobody hears of it. */
    loseResponse: (route: string, times = 1) => void troubles.push({ route, times, isLost: true }),
    /** No request gets through. */
    setOffline: (on = true) => {
      isOffline = on;
    },
    async beforeRequest(method: string, path: string, { signal }: Request): Promise<Response | undefined> {
      if (isOffline) throw new TypeError('Failed to fetch');
      await take(method, path, 'wait')?.wait?.();
      if (signal.aborted) return new Response();
      return take(method, path, 'respond')?.respond?.();
    },
    /** After the request was done. */
    afterRequest(method: string, path: string) {
      if (take(method, path, 'isLost')) throw new TypeError('Failed to fetch');
    },
  };
}
