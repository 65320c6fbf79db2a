import type { Id } from '../../shared/records/common';

/** What went wrong with a request, as callers read it. */
export interface ApiError {
  /** 0 when no reply arrived. */
  status: number;
  /** The server's own code, one of `API_ERROR_CODES` or another. */
  error?: number;
  /** For the shopper; empty when the server gave none. */
  message: string;
  data?: unknown;
  requestId?: string;
  url?: string;
}

export const API_ERROR_CODES = {
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_FOUND: 404,
  TOO_MANY_REQUESTS: 429,
  SERVICE_UNAVAILABLE: 503,
  SESSION_EXPIRED_ERROR: 40102,
  REFRESH_TOKEN_ERROR: 40103,
  CONNECT_ERROR: 40300,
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
  reply?: Response;
  data?: unknown;
  message?: string;
  cause?: unknown;
  session?: Id;
}

const field = (record: unknown, name: string) => (record as Record<string, unknown> | null | undefined)?.[name];
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const codeOf = (body: unknown) => {
  const code = field(body, 'error') ?? field(body, 'error_code');
  return typeof code === 'number' ? code : undefined;
};

/** What a failed request rejects with. */
export class ApiFailure extends Error implements ApiError {
  override readonly name = 'ApiFailure';
  readonly status: number;
  readonly error?: number;
  readonly data?: unknown;
  readonly method: string;
  readonly url: string;
  readonly headers: Headers;
  /** The session that held when the request left. */
  readonly session?: Id;

  constructor({ method, url, reply, data, message = textOf(field(data, 'message')), cause, session }: FailedRequest) {
    super(message, { cause });
    this.status = reply?.status ?? 0;
    this.error = codeOf(data);
    this.data = data;
    this.method = method;
    this.url = url;
    this.session = session;
    this.headers = reply?.headers ?? new Headers();
  }

  get requestId() {
    return this.headers.get('x-event-id') ?? undefined;
  }
}

/** An error whose text is for the shopper. Those of all others are for who looks after the shop. */
export class ForShopper extends Error {}

/** Reads whatever was thrown: a failed request, a page change that one of them ended, a text, an error. */
export function readApiError(reason: unknown): ApiError {
  if (reason instanceof ApiFailure) return reason;
  if (typeof reason === 'string') return { status: 0, message: reason };
  const detail = field(reason, 'detail');
  if (detail) return readApiError(detail);
  const status = field(reason, 'status');
  return {
    status: typeof status === 'number' ? status : 0,
    error: codeOf(reason),
    message: reason instanceof Error && !(reason instanceof ForShopper) ? '' : textOf(field(reason, 'message')),
    data: field(reason, 'data'),
  };
}

/** For what is to be removed: elsewhere that may have been done already. */
export async function unlessGone(removal: Promise<unknown>) {
  await removal.catch((failure) => {
    if (readApiError(failure).status !== API_ERROR_CODES.NOT_FOUND) throw failure;
  });
}

/** It had no time for the request. */
const TRY_LATER = [408, 429];

/** Whether the server has said "no"; without that it may have done what it was asked. */
export function saysNo(failure: unknown) {
  const { status } = readApiError(failure);
  return status >= 400 && status < 500 && !TRY_LATER.includes(status);
}
