import { encodeBase64Json, isMobileApp, isNativeAppHost } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { deviceReady } from '../device/shell';
import { readAnswer, readRefusal } from './answer';
import { ApiFailure } from './apiFailure';
import { addParamsToUrl, encodePath, type PathPart, type Query } from './path';

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

interface RequestOptions<Reply> {
  /** Members without a value are left out. */
  query?: Query;
  /** Sent as JSON; a form is sent as it is. */
  body?: unknown;
  headers?: Record<string, string>;
  /**
   * What must be in the answer, a list's `items` for one: without it the request has failed. A GET needs any answer at
   * all, unless it needs "nothing".
   */
  needs?: (keyof Reply & string) | 'nothing';
  /** Milliseconds; 0 waits as long as the browser does. */
  timeout?: number;
  /** The shopper isn't told of a failure, or not of one with these statuses: the caller answers for it. */
  quiet?: boolean | readonly number[];
  /** Sent in place of the stored session token. */
  token?: string;
  /** Goes on when the page has gone. With a `token` it leaves at once. */
  keepalive?: boolean;
  /** Gives the result in place of the reply's JSON. */
  responseParser?: (reply: Response) => unknown;
}

/** A path within the storefront's own API is given as its parts, the address of another server as a `URL`. */
export type Request = <Reply>(
  method: Method,
  path: readonly PathPart[] | URL,
  options?: RequestOptions<Reply>,
) => Promise<Reply>;

interface OutgoingRequest {
  readonly method: Method;
  readonly url: string;
  readonly headers: Headers;
  /** It goes to the storefront's own API: tokens, cookies and access values go nowhere else. */
  readonly isOwn: boolean;
}

/** The order in which hooks run, whoever registers first. */
const PLACES = ['developmentAccess', 'offlineRetry', 'sessionEnd', 'maintenance'] as const;
export type HookPlace = (typeof PLACES)[number];

/** How another module takes part in requests. */
interface RequestHook {
  /** May add headers. */
  request?(request: OutgoingRequest): void;
  /** Answers whether a failed request is sent again. */
  retry?(failure: ApiFailure): boolean | Promise<boolean>;
  /** Is told of a failure before the caller is. */
  failure?(failure: ApiFailure): void;
}

export type Fetch = (url: string, init?: RequestInit) => Promise<Response>;

const TIMEOUT = 15_000;

/** The way to the server. */
export class Http {
  private readonly hooks = new Map<HookPlace, RequestHook>();
  private fetch: Fetch = (url, init) => globalThis.fetch(url, init);
  private opening: Promise<void> | undefined;

  constructor(private readonly services: Services) {}

  /** The fetch in force: the browser's own, or the one of the phone app, which takes a moment to be there. */
  readonly appFetch: Fetch = async (url, init) => {
    await this.opening;
    return this.fetch(url, init);
  };

  enableNativeHttp() {
    if (isMobileApp()) this.opening = this.openNativeHttp();
    return this.opening;
  }

  private async openNativeHttp() {
    const isReady = deviceReady();
    const { openNativeHttp } = await import('./nativeHttp');
    await openNativeHttp(this, isReady);
  }

  setFetchImplementation(fetch: Fetch) {
    this.fetch = fetch;
  }

  /** For servers of others. */
  fetchWithTimeout(url: string, init?: RequestInit, milliseconds = 7000) {
    return within(milliseconds, (signal) => this.appFetch(url, { ...init, signal }));
  }

  hook(place: HookPlace, hook: RequestHook) {
    this.hooks.set(place, hook);
  }

  getApiPath() {
    const { env } = this.services.configConstants;
    return isMobileApp() ? env.mobileApiPath : env.apiPath;
  }

  /** Rejects with an `ApiFailure`. The shopper is told of it unless the request is `quiet`. */
  readonly request: Request = async (method, path, { query = {}, quiet, ...options } = {}) => {
    const { configConstants, errorInspector } = this.services;
    const own = path instanceof URL ? undefined : encodePath(path);
    const given = Object.entries(query).filter(([, value]) => value !== null);
    const url = addParamsToUrl(own === undefined ? String(path) : this.ownAddress(own), Object.fromEntries(given));
    const { serviceTimeouts: timeouts = {} } = configConstants;
    const timeout = options.timeout ?? timeouts[own ?? ''] ?? timeouts.default ?? TIMEOUT;
    for (;;) {
      try {
        return await this.exchange(method, url, { ...options, timeout });
      } catch (reason) {
        if (!(reason instanceof ApiFailure)) throw reason;
        if (await this.isRetried(reason)) continue;
        this.tell((hook) => hook.failure?.(reason));
        const isQuiet = typeof quiet === 'object' ? quiet.includes(reason.status) : quiet;
        if (!isQuiet) errorInspector.tell(reason);
        throw reason;
      }
    }
  };

  private ownAddress(path: string) {
    return new URL(this.getApiPath() + path, window.location.href).href;
  }

  private async exchange<Reply>(method: Method, url: string, options: RequestOptions<Reply>): Promise<Reply> {
    const { authModule, sessionToken } = this.services;
    const session = authModule.sessionId;
    const isOwn = url.startsWith(this.ownAddress('/'));
    const usesToken = isOwn && sessionToken.shouldUseToken();
    const headers = this.headersFor(url, isOwn, options.body);
    if (usesToken) {
      const token = options.token ?? (await sessionToken.getToken());
      if (token) headers.set('Authorization', `Bearer ${token}`);
      if (isNativeAppHost()) headers.set('Cookie', '');
    }
    for (const [name, value] of Object.entries(options.headers ?? {})) headers.set(name, value);
    this.tell((hook) => hook.request?.({ method, url, headers, isOwn }));

    const init: RequestInit = {
      method,
      headers,
      body: options.body instanceof FormData ? options.body : JSON.stringify(options.body),
      keepalive: options.keepalive,
      credentials: isOwn ? (usesToken ? 'omit' : 'include') : undefined,
    };
    const ask = async (signal?: AbortSignal) => {
      const reply = await this.appFetch(url, { ...init, signal });
      if (!reply.ok) throw new ApiFailure({ method, url, session, reply, data: await readRefusal(reply) });
      return options.responseParser ? options.responseParser(reply) : readAnswer(reply, method, options.needs);
    };
    const answer = await within(options.timeout, ask).catch((cause) => {
      if (cause instanceof ApiFailure) throw cause;
      throw new ApiFailure({ method, url, cause, message: cause instanceof TimeOut ? cause.message : '' });
    });
    const token = usesToken && (answer as { session_token?: string } | null | undefined)?.session_token;
    if (token) await sessionToken.setToken(token);
    return answer as Reply;
  }

  /** The store and way of shopping that a request is made for go to the storefront's own server alone. */
  private headersFor(url: string, isOwn: boolean, body: unknown) {
    const { auth, configConstants, shoppingListUtils } = this.services;
    const headers = new Headers();
    if (body !== undefined && !(body instanceof FormData)) headers.set('Content-Type', 'application/json');
    if (!isOwn) return headers;
    const { intent, deliveryPostalCode } = auth.user?.context ?? {};
    const userContext = {
      StoreId: auth.user?.store?.id ?? null,
      FulfillmentType: intent ?? undefined,
      DeliveryPostalCode: (intent === 'delivery' && deliveryPostalCode) || undefined,
    };
    headers.set('User-Context', encodeBase64Json(userContext));
    if (!url.includes('wp-json')) headers.set('X-Kovra-Mode', shoppingListUtils.getCurrentCartType());
    if (configConstants.includeRequestSource) headers.set('X-Kovra-Request-Source', 'platform');
    return headers;
  }

  private async isRetried(failure: ApiFailure) {
    try {
      for (const place of PLACES) if (await this.hooks.get(place)?.retry?.(failure)) return true;
    } catch (reason) {
      console.error(reason);
    }
    return false;
  }

  /** One that fails keeps none of the others from its turn. */
  private tell(turn: (hook: RequestHook) => void) {
    for (const place of PLACES) {
      const hook = this.hooks.get(place);
      try {
        if (hook) turn(hook);
      } catch (reason) {
        console.error(reason);
      }
    }
  }
}

class TimeOut extends Error {
  override readonly message = 'Request timed out.';
}

/** After its time a request is aborted, so that it can't change anything later. */
async function within<Value>(milliseconds: number | undefined, ask: (signal?: AbortSignal) => Promise<Value>) {
  if (!milliseconds) return ask();
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(new TimeOut()), milliseconds);
  return ask(abort.signal).finally(() => clearTimeout(timer));
}
