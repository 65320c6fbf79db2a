import { isMobileApp, isNativeAppHost } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { deviceReady } from '../device/shell';
import { ApiFailure, isConnectionLost, TimeoutError } from './apiFailure';
import { addParamsToUrl, encodePath, type PathPart, type Query } from './path';
import { readErrorBody, readResponse } from './responseBody';

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

interface RequestOptions<Reply> {
  /** `null` and `undefined` are left out. */
  query?: Query;
  /** Sent as JSON, except `FormData`. */
  body?: unknown;
  headers?: Record<string, string>;
  /**
   * Field that the response must contain, for example `items`; otherwise the request fails. By default a GET needs any
   * JSON body. "nothing" also accepts an empty one.
   */
  needs?: (keyof Reply & string) | 'nothing';
  /** In milliseconds; 0 disables it. */
  timeout?: number;
  /** Shows no error message, or none for these statuses: the caller handles the failure. */
  quiet?: boolean | readonly number[];
  /**
   * Sending the request twice does no harm: it is repeated once if the connection is lost or a gateway fails. Default
   * for a GET.
   */
  isRepeatable?: boolean;
  /**
   * An action of the shopper depends on the request: after a lost connection it is repeated once the shopper clicks
   * "Retry", and the action continues. Implies `isRepeatable`.
   */
  waitsForRetry?: boolean;
  /** Replaces the stored session token. */
  token?: string;
  /** Lets the request outlive the page. On `pagehide` pass `token`, too: reading the stored one is async. */
  keepalive?: boolean;
  /** Replaces the JSON parser. */
  responseParser?: (response: Response) => unknown;
}

/** `path`: the parts of a path below the storefront API, or the `URL` of another server. */
export type Request = <Reply>(
  method: Method,
  path: readonly PathPart[] | URL,
  options?: RequestOptions<Reply>,
) => Promise<Reply>;

interface OutgoingRequest {
  readonly method: Method;
  readonly url: string;
  readonly headers: Headers;
  /** Sent to the storefront API. Tokens, cookies and access headers must not go to other servers. */
  readonly isOwnApi: boolean;
}

/** Hooks run in this order, not in the order of registration. */
const HOOK_ORDER = ['developmentAccess', 'offlineRetry', 'sessionEnd', 'maintenance'] as const;
export type HookName = (typeof HOOK_ORDER)[number];

interface RequestHook {
  /** May add headers. */
  request?(request: OutgoingRequest): void;
  /** Returns whether to retry a failed request. */
  retry?(failure: ApiFailure): boolean | Promise<boolean>;
  /** Called before the request rejects. */
  failure?(failure: ApiFailure): void;
}

export type Fetch = (url: string, init?: RequestInit) => Promise<Response>;

const DEFAULT_TIMEOUT = 15_000;

const BAD_GATEWAY = 502;

/** HTTP client for the storefront API and other servers. */
export class Http {
  private readonly hooks = new Map<HookName, RequestHook>();
  private fetch: Fetch = (url, init) => globalThis.fetch(url, init);
  private nativeHttpReady: Promise<void> | undefined;

  constructor(private readonly services: Services) {}

  /** `fetch` of the browser or, once its plug-in is ready, of the phone app. */
  readonly appFetch: Fetch = async (url, init) => {
    await this.nativeHttpReady;
    return this.fetch(url, init);
  };

  enableNativeHttp() {
    if (isMobileApp()) this.nativeHttpReady = this.openNativeHttp();
    return this.nativeHttpReady;
  }

  private async openNativeHttp() {
    const isReady = deviceReady();
    const { openNativeHttp } = await import('./nativeHttp');
    await openNativeHttp(this, isReady);
  }

  setFetchImplementation(fetch: Fetch) {
    this.fetch = fetch;
  }

  /** For other servers: sends no storefront headers, calls no hooks. */
  fetchWithTimeout(url: string) {
    return withTimeout(7000, (signal) => this.appFetch(url, { signal }));
  }

  hook(name: HookName, hook: RequestHook) {
    this.hooks.set(name, hook);
  }

  private getApiPath() {
    const { env } = this.services.configConstants;
    return isMobileApp() ? env.mobileApiPath : env.apiPath;
  }

  /** Rejects with an `ApiFailure`, after showing an error message unless the request is `quiet`. */
  readonly request: Request = async (
    method,
    path,
    { query = {}, quiet, isRepeatable, waitsForRetry, ...options } = {},
  ) => {
    const { configConstants, errorInspector } = this.services;
    const apiPath = path instanceof URL ? undefined : encodePath(path);
    const params = Object.fromEntries(Object.entries(query).filter(([, value]) => value !== null));
    const url = addParamsToUrl(apiPath === undefined ? String(path) : this.apiUrl(apiPath), params);
    const { serviceTimeouts: timeouts = {} } = configConstants;
    const timeout = options.timeout ?? timeouts[apiPath ?? ''] ?? timeouts.default ?? DEFAULT_TIMEOUT;
    let canRepeat = isRepeatable ?? (method === 'GET' || waitsForRetry);
    for (;;) {
      try {
        return await this.sendOnce(method, url, { ...options, timeout });
      } catch (reason) {
        if (!(reason instanceof ApiFailure)) throw reason;
        if (await this.shouldRetry(reason)) continue;
        if (canRepeat && (isConnectionLost(reason) || reason.status === BAD_GATEWAY)) {
          canRepeat = false;
          continue;
        }
        if (waitsForRetry && (await errorInspector.askToRetry(reason))) continue;
        this.callHooks((hook) => hook.failure?.(reason));
        const isQuiet = typeof quiet === 'object' ? quiet.includes(reason.status) : quiet;
        if (!isQuiet) errorInspector.showError(reason);
        throw reason;
      }
    }
  };

  private apiUrl(path: string) {
    return new URL(this.getApiPath() + path, window.location.href).href;
  }

  private async sendOnce<Reply>(method: Method, url: string, options: RequestOptions<Reply>): Promise<Reply> {
    const { auth, sessionToken } = this.services;
    const session = auth.sessionId;
    const isOwnApi = url.startsWith(this.apiUrl('/'));
    const usesToken = isOwnApi && sessionToken.shouldUseToken();
    const headers = this.buildHeaders(url, isOwnApi, options.body);
    if (usesToken) {
      const token = options.token ?? (await sessionToken.getToken());
      if (token) headers.set('Authorization', `Bearer ${token}`);
      if (isNativeAppHost()) headers.set('Cookie', '');
    }
    for (const [name, value] of Object.entries(options.headers ?? {})) headers.set(name, value);
    this.callHooks((hook) => hook.request?.({ method, url, headers, isOwnApi }));

    const init: RequestInit = {
      method,
      headers,
      body: options.body instanceof FormData ? options.body : JSON.stringify(options.body),
      keepalive: options.keepalive,
      // Chrome delays a GET while an earlier one of the same URL is pending, unless the cache is bypassed.
      cache: isOwnApi ? 'no-store' : undefined,
      credentials: isOwnApi ? (usesToken ? 'omit' : 'include') : undefined,
    };
    const send = async (signal?: AbortSignal) => {
      const response = await this.appFetch(url, { ...init, signal });
      if (!response.ok) throw new ApiFailure({ method, url, session, response, data: await readErrorBody(response) });
      return options.responseParser ? options.responseParser(response) : readResponse(response, method, options.needs);
    };
    const data = await withTimeout(options.timeout, send).catch((cause) => {
      if (cause instanceof ApiFailure) throw cause;
      throw new ApiFailure({ method, url, cause, message: cause instanceof TimeoutError ? cause.message : '' });
    });
    const token = usesToken && (data as { session_token?: string } | null | undefined)?.session_token;
    if (token) await sessionToken.setToken(token);
    return data as Reply;
  }

  /** Adds the shopper's store and shopping mode for the storefront API only. */
  private buildHeaders(url: string, isOwnApi: boolean, body: unknown) {
    const { auth, configConstants, shoppingListUtils } = this.services;
    const headers = new Headers();
    if (body !== undefined && !(body instanceof FormData)) headers.set('Content-Type', 'application/json');
    if (!isOwnApi) return headers;
    const { intent, deliveryPostalCode } = auth.user?.context ?? {};
    const userContext = {
      StoreId: auth.user?.store?.id ?? null,
      FulfillmentType: intent ?? undefined,
      DeliveryPostalCode: (intent === 'delivery' && deliveryPostalCode) || undefined,
    };
    headers.set('User-Context', encodeHeader(userContext));
    if (!url.includes('wp-json')) headers.set('X-Kovra-Mode', shoppingListUtils.getCurrentCartType());
    if (configConstants.includeRequestSource) headers.set('X-Kovra-Request-Source', 'platform');
    return headers;
  }

  private async shouldRetry(failure: ApiFailure) {
    try {
      for (const name of HOOK_ORDER) if (await this.hooks.get(name)?.retry?.(failure)) return true;
    } catch (reason) {
      console.error(reason);
    }
    return false;
  }

  /** Calls all hooks even if one throws. */
  private callHooks(call: (hook: RequestHook) => void) {
    for (const name of HOOK_ORDER) {
      const hook = this.hooks.get(name);
      try {
        if (hook) call(hook);
      } catch (reason) {
        console.error(reason);
      }
    }
  }
}

/** Returns the value as Base64 of its UTF-8 JSON: header values must be ASCII. */
const encodeHeader = (value: object) => btoa(String.fromCharCode(...new TextEncoder().encode(JSON.stringify(value))));

/** Aborts the request after the timeout: one that is only ignored could still change data later. */
async function withTimeout<Value>(milliseconds: number | undefined, send: (signal?: AbortSignal) => Promise<Value>) {
  if (!milliseconds) return send();
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(new TimeoutError()), milliseconds);
  return send(controller.signal).finally(() => clearTimeout(timer));
}
