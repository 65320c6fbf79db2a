import type { Id } from '../../shared/records/common';

/** A failure as callers read it, see `readApiError`. */
export interface ApiError {
  /** HTTP status; 0 without a response. */
  status: number;
  /** The server's error code, not necessarily one of `API_ERROR_CODES`. */
  error?: number;
  /** Shown to the shopper; empty if the server sent none. */
  message: string;
  data?: unknown;
  requestId?: string;
  url?: string;
}

/** HTTP statuses, and codes of the server. */
export const API_ERROR_CODES = {
  UNAUTHORIZED: 401,
  PAYMENT_REQUIRED: 402,
  NOT_FOUND: 404,
  TOO_MANY_REQUESTS: 429,
  SESSION_EXPIRED_ERROR: 40102,
  REFRESH_TOKEN_ERROR: 40103,
  EXT_FULFILLMENT_PROVIDER_ERROR: 40301,
  PII_UNAUTHORIZED: 40304,
  EXTERNAL_AUTH_ERROR: 40306,
  ALCOHOL_FULFILLMENT_ERROR: 40307,
  TIMESLOT_EXPIRATION_ERROR: 40308,
  MISSING_CART: 40402,
} as const;

interface FailedRequest {
  method: string;
  url: string;
  response?: Response;
  data?: unknown;
  message?: string;
  cause?: unknown;
  session?: Id;
}

const field = (record: unknown, name: string) => (record as Record<string, unknown> | null | undefined)?.[name];
const asString = (value: unknown) => (typeof value === 'string' ? value : '');
const readErrorCode = (body: unknown) => {
  const code = field(body, 'error') ?? field(body, 'error_code');
  return typeof code === 'number' ? code : undefined;
};

/** Rejection of every failed `Http.request`. */
export class ApiFailure extends Error implements ApiError {
  override readonly name = 'ApiFailure';
  readonly status: number;
  readonly error?: number;
  readonly data?: unknown;
  readonly method: string;
  readonly url: string;
  readonly headers: Headers;
  /** Id of the session when the request was sent. */
  readonly session?: Id;

  constructor({
    method,
    url,
    response,
    data,
    message = asString(field(data, 'message')),
    cause,
    session,
  }: FailedRequest) {
    super(message, { cause });
    this.status = response?.status ?? 0;
    this.error = readErrorCode(data);
    this.data = data;
    this.method = method;
    this.url = url;
    this.session = session;
    this.headers = response?.headers ?? new Headers();
  }

  get requestId() {
    return this.headers.get('x-event-id') ?? undefined;
  }
}

/** An error whose message may be shown to the shopper. Messages of other errors are technical. */
export class ShopperError extends Error {}

/** Normalizes anything thrown: an `ApiFailure`, a router rejection that wraps one, a string or an error. */
export function readApiError(reason: unknown): ApiError {
  if (reason instanceof ApiFailure) return reason;
  if (typeof reason === 'string') return { status: 0, message: reason };
  const detail = field(reason, 'detail');
  if (detail) return readApiError(detail);
  const status = field(reason, 'status');
  return {
    status: typeof status === 'number' ? status : 0,
    error: readErrorCode(reason),
    message: reason instanceof Error && !(reason instanceof ShopperError) ? '' : asString(field(reason, 'message')),
    data: field(reason, 'data'),
  };
}

export class TimeoutError extends Error {
  override readonly message = 'Request timed out.';
}

/**
 * True after a broken connection or the login page of a public Wi-Fi. Both are often over at once, so that an immediate
 * retry succeeds. False after a timeout, which the shopper has already waited for.
 */
export const isConnectionLost = (failure: unknown) =>
  failure instanceof ApiFailure && !failure.status && !(failure.cause instanceof TimeoutError);

/** Treats 404 as success for a DELETE: another tab or device may have removed the record already. */
export async function ignoreNotFound(removal: Promise<unknown>) {
  await removal.catch((failure) => {
    if (readApiError(failure).status !== API_ERROR_CODES.NOT_FOUND) throw failure;
  });
}

/** Retryable although 4xx. */
const RETRYABLE_4XX = [408, 429];

/** True for a definite 4xx. After any other failure the server may still have processed the request. */
export function isRejected(failure: unknown) {
  const { status } = readApiError(failure);
  return status >= 400 && status < 500 && !RETRYABLE_4XX.includes(status);
}
