import type { Services } from '../../shell/services';
import { platformImage, retailerImage } from '../images/assets';
import { parseUrl } from './text';

type Tree = { [key: string]: unknown };

export const alwaysTrue = () => true;
export const alwaysFalse = () => false;

export const USER_AGENT = globalThis.navigator?.userAgent ?? '';

export const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Compares records, lists, maps and sets by what they hold. */
export { dequal as deepEqual } from 'dequal';

/** Each leaf of the tree under the path to it, "a.b" for the leaf b in a. */
export function flattenToDotKeys(tree: object = {}, target: Tree = {}, prefix = ''): Tree {
  for (const [key, value] of Object.entries(tree)) {
    if (isObject(value)) flattenToDotKeys(value, target, `${prefix}${key}.`);
    else target[prefix + key] = value;
  }
  return target;
}

/** The tree again, with its lists. */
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
  const places = [...branch.keys()].map((_, index) => String(index));
  if (places.every((place) => branch.has(place))) return places.map((place) => toTree(branch.get(place)));
  return Object.fromEntries([...branch].map(([key, value]) => [key, toTree(value)]));
}

export { flattenToDotKeys as objectToDotNotationMap, unflattenDotKeys as objectFromDotNotationMap };

/** An unclosed tag takes the rest of the text with it. */
export const stripHtmlTags = (text: string) => text.replace(/<[^>]*>?/g, '');

/** Answers whether the text was copied. */
export async function copyToClipboard(text: string) {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}

/** The retailer's own image, then the one named as its substitute or, without a name, the one that every shop has. */
export function resolveImagePath(name: string, fallback?: string) {
  const own = retailerImage(name) ?? (fallback && retailerImage(fallback));
  if (own) return own;
  if (fallback) throw new Error(`No such image: ${fallback}`);
  return platformImage(name.replace(/^images\//, ''));
}

/** A whole address, read. Any other text gives an empty record and is reported. */
export function safeParseUrl(
  text: string,
  { errorReporting }: { errorReporting: Pick<Services['errorReporting'], 'captureException'> },
): Partial<URL> {
  const url = parseUrl(text);
  if (!url) errorReporting.captureException(new TypeError(`Invalid URL: ${text}`));
  return url ?? {};
}
