import type { Services } from '../../shell/services';
import { parseUrl } from './text';

export const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Deep equality, including maps and sets. */
export { dequal as deepEqual } from 'dequal';

/** Resolves to false if the browser denies access. */
export async function copyToClipboard(text: string) {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}

/** Parses an absolute URL. Returns an empty object for other texts and reports them. */
export function safeParseUrl(
  text: string,
  { errorReporting }: { errorReporting: Pick<Services['errorReporting'], 'captureException'> },
): Partial<URL> {
  const url = parseUrl(text);
  if (!url) errorReporting.captureException(new TypeError(`Invalid URL: ${text}`));
  return url ?? {};
}
