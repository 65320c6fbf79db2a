import type { Method } from './http';

/** What has come isn't the server's answer: the sign-in page of a public Wi-Fi, half of a reply, or nothing. */
export class NoAnswer extends Error {
  override readonly name = 'NoAnswer';
}

type Json = Record<string, unknown> | null | undefined;

const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data);

const typeOf = (reply: Response) => reply.headers.get('content-type') ?? '';
const hasJson = (reply: Response) => typeOf(reply).includes('application/json');

/** What the server says of a refusal, if anything. */
export const readRefusal = async (reply: Response): Promise<unknown> =>
  hasJson(reply) ? reply.json().catch(() => undefined) : undefined;

/** The answer that a request was made for. `needs` names what must be in it. */
export async function readAnswer(reply: Response, method: Method, needs?: string): Promise<Json> {
  if (typeOf(reply).includes('text/html')) throw new NoAnswer('A page came in place of an answer.');
  const data = hasJson(reply) ? await reply.json() : undefined;
  // An empty list may come as null, or not at all.
  if (isRecord(data) && ('items' in data || 'item_count' in data || (needs === 'items' && Object.keys(data).length)))
    data.items ??= [];
  if (!isAnswer(data, method, needs)) throw new NoAnswer(`The answer lacks what it is for: ${needs ?? 'everything'}`);
  return data;
}

function isAnswer(data: unknown, method: Method, needs?: string) {
  if (needs === 'nothing') return true;
  if (needs === 'items') return isRecord(data) && Array.isArray(data.items);
  if (needs) return isRecord(data) && data[needs] !== undefined;
  return data !== undefined || method !== 'GET';
}
