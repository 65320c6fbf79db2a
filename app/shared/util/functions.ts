import type { Services } from '../../shell/services';
import { platformImage, retailerImage } from '../images/assets';
import { parseUrl } from './text';

type Tree = { [key: string]: unknown };

export const alwaysTrue = () => true;
export const alwaysFalse = () => false;

export const USER_AGENT = globalThis.navigator?.userAgent ?? '';

export const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Deep equality, including maps and sets. */
export { dequal as deepEqual } from 'dequal';

/** Flattens nested objects: `{ a: { b: 1 } }` → `{ 'a.b': 1 }`. */
export function flattenToDotKeys(tree: object = {}, target: Tree = {}, prefix = ''): Tree {
  for (const [key, value] of Object.entries(tree)) {
    if (isObject(value)) flattenToDotKeys(value, target, `${prefix}${key}.`);
    else target[prefix + key] = value;
  }
  return target;
}

/** Reverts `flattenToDotKeys`, including arrays. */
export function unflattenDotKeys(flat: Tree): Tree {
  const root = new Map<string, unknown>();
  for (const [key, value] of Object.entries(flat)) {
    const path = key.split('.');
    const last = path.pop() as string;
    let branch = root;
    for (const part of path) {
      const next = branch.get(part);
      const inner = next instanceof Map ? next : new Map<string, unknown>(isObject(next) ? Object.entries(next) : []);
      branch.set(part, inner);
      branch = inner;
    }
    branch.set(last, value);
  }
  return Object.fromEntries([...root].map(([key, value]) => [key, toTree(value)]));
}

function toTree(branch: unknown): unknown {
  if (!(branch instanceof Map)) return branch;
  const indexes = [...branch.keys()].map((_, index) => String(index));
  if (indexes.every((index) => branch.has(index))) return indexes.map((index) => toTree(branch.get(index)));
  return Object.fromEntries([...branch].map(([key, value]) => [key, toTree(value)]));
}

export { flattenToDotKeys as objectToDotNotationMap, unflattenDotKeys as objectFromDotNotationMap };

/** Removes tags. An unclosed tag removes the rest of the text. */
export const stripHtmlTags = (text: string) => text.replace(/<[^>]*>?/g, '');

/** Resolves to false if the browser denies access. */
export async function copyToClipboard(text: string) {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}

/** Returns the URL of the retailer's image, else of `fallback`, else of the built-in image of that name. */
export function resolveImagePath(name: string, fallback?: string) {
  const customImage = retailerImage(name) ?? (fallback && retailerImage(fallback));
  if (customImage) return customImage;
  if (fallback) throw new Error(`No such image: ${fallback}`);
  return platformImage(name.replace(/^images\//, ''));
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
