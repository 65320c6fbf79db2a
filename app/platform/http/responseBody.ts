import type { Method } from './http';

/** A 2xx response without the expected data: the login page of a public Wi-Fi, truncated JSON or an empty body. */
class InvalidResponse extends Error {
  // Keep the name: the error monitoring shows it.
  override readonly name = 'NoAnswer';
}

type Json = Record<string, unknown> | null | undefined;

const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data);

const contentType = (response: Response) => response.headers.get('content-type') ?? '';
const hasJson = (response: Response) => contentType(response).includes('application/json');

/** The JSON body of a 4xx or 5xx response, if it has one. */
export const readErrorBody = async (response: Response): Promise<unknown> =>
  hasJson(response) ? response.json().catch(() => undefined) : undefined;

/** Parses the JSON body. Throws `InvalidResponse` if the field `needs` is missing, see `RequestOptions`. */
export async function readResponse(response: Response, method: Method, needs?: string): Promise<Json> {
  if (contentType(response).includes('text/html'))
    throw new InvalidResponse('The response is an HTML page instead of JSON');
  const data = hasJson(response) ? await response.json() : undefined;
  // The server sends an empty list as `null`, or omits it.
  if (isRecord(data) && ('items' in data || 'item_count' in data || (needs === 'items' && Object.keys(data).length)))
    data.items ??= [];
  if (!hasRequiredData(data, method, needs))
    throw new InvalidResponse(needs ? `The response lacks the field "${needs}"` : 'The response has no JSON body');
  return data;
}

function hasRequiredData(data: unknown, method: Method, needs?: string) {
  if (needs === 'nothing') return true;
  if (needs === 'items') return isRecord(data) && Array.isArray(data.items);
  if (needs) return isRecord(data) && data[needs] !== undefined;
  return data !== undefined || method !== 'GET';
}
