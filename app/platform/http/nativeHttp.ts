/*
 * Replaces the transport of `Http` in the phone app: once the device is ready, requests go through
 * the native plug-in, whose replies become standard `Response` objects. `Http` holds its requests
 * back until `openNativeHttp` settles.
 */
import { withFallback } from '../../shared/util/withFallback';
import { type NativeHttp, type NativeReply, READY_TIMEOUT, shell } from '../device/shell';
import type { Fetch, Http } from './http';

/**
 * The `Response` constructor throws if one of these statuses comes with a body, even an empty
 * text.
 */
const NO_BODY_STATUSES = [204, 205, 304];

/** Sends the phone app's requests through its native plug-in, which is not subject to CORS. */
export async function openNativeHttp(http: Http, isReady: Promise<void>) {
  if (!shell.cordova?.plugin?.http?.sendRequest) return;
  const swapped = isReady.then(() => {
    const native = shell.cordova?.plugin?.http;
    if (native) http.setFetchImplementation(nativeFetch(native));
  });
  await withFallback(swapped, undefined, READY_TIMEOUT);
}

const nativeFetch =
  (native: NativeHttp): Fetch =>
  (url, { method = 'GET', headers, body, signal } = {}) =>
    new Promise((resolve, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
      // Serves as both callbacks, so the status alone decides: a 404 resolves as with `fetch`,
      // while a status of 0 or less rejects with the `TypeError` of a failed connection.
      const take = ({ status, headers, data, error }: NativeReply) =>
        status > 0
          ? resolve(new Response(NO_BODY_STATUSES.includes(status) ? null : (data ?? error), { status, headers }))
          : reject(new TypeError(error));
      const options: Parameters<NativeHttp['sendRequest']>[1] = {
        method: method.toLowerCase(),
        headers: Object.fromEntries(new Headers(headers)),
        serializer: body instanceof FormData ? 'multipart' : 'utf8',
        data: body ?? '',
      };
      native.sendRequest(url, options, take, take);
    });
