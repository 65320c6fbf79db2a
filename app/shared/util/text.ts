/** Compares texts as people sort them: "item2" before "item10". */
export function naturalSortFunc(a: string, b: string): number {
  const [runsA, runsB] = [runsOf(a), runsOf(b)];
  for (const [index, runA] of runsA.entries()) {
    const runB = runsB[index];
    if (runB === undefined) break;
    if (runA === runB) continue;
    const difference = Number(runA) - Number(runB);
    return Number.isNaN(difference) ? (runA > runB ? 1 : -1) : difference;
  }
  return runsA.length - runsB.length;
}

/** Digits with dots apart from everything else. */
const runsOf = (text: string) => text.match(/[\d.]+|[^\d.]+/g) ?? [];

/** Positive when version a is newer; "2.0.0" is the same as "2". */
export function semVerDifference(a: string, b: string): number {
  const [partsA, partsB] = [a, b].map((version) => version.replace(/(\.0+)+$/, '').split('.')) as [string[], string[]];
  for (const [index, part] of partsA.entries()) {
    const difference = Number.parseInt(part, 10) - Number.parseInt(partsB[index] ?? '', 10);
    if (difference) return difference;
  }
  return partsA.length - partsB.length;
}

export type Changes<Fields> = { [Name in keyof Fields]: { value: Fields[Name]; changed: boolean } };

/** Each updated field with whether it says something else than before, case and dots aside. */
export function stringDiff<Fields extends object>(
  old: Partial<Record<keyof Fields, unknown>>,
  updated: Fields,
): Changes<Fields> {
  const plain = (value: unknown) => (value ? String(value).toLocaleLowerCase().replaceAll('.', '') : null);
  const entries = Object.entries(updated).map(([name, value]) => [
    name,
    { value, changed: plain(value) !== plain(old[name as keyof Fields]) },
  ]);
  return Object.fromEntries(entries);
}

/** All records inside the tree whose property of that name has the value. Without a name, any property may have it. */
export function getObjects(tree: object, key: string, value: unknown): object[] {
  const found: object[] = [];
  for (const [name, member] of Object.entries(tree)) {
    if (typeof member === 'object') {
      if (member) found.push(...getObjects(member, key, value));
      continue;
    }
    // A number equals its text.
    const isEqual = String(member) === String(value);
    if (name === key ? isEqual || value === '' : key === '' && isEqual && !found.includes(tree)) found.push(tree);
  }
  return found;
}

type QueryValues = Record<string, string | true>;

/** A key without "=" has the value true. */
export function parseQueryParams(query: string): QueryValues {
  const pieces = query.replace(/^\?/, '').split('&').filter(Boolean);
  return Object.fromEntries(
    pieces.map((piece) => {
      const [key = '', value] = piece.split('=');
      return [decode(key), value === undefined ? true : decode(value)];
    }),
  );
}

/** Addresses are typed by anybody: what isn't encoded rightly is taken as it stands. */
function decode(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

export const generateUrlQuery = (values: Record<string, string | number | boolean>) =>
  Object.entries(values)
    .map((pair) => pair.map(encodeURIComponent).join('='))
    .join('&');

/**
 * The address of an image, fit for an attribute or, with `forCss`, for a style's url(). Encoded once: escapes that it
 * has already stay.
 */
export function escapeImageUrl(url: string | null | undefined, forCss = false) {
  const encoded = encodeURI(String(url ?? undefined))
    .replace(/%25(?=[\da-f]{2})/gi, '%')
    .replaceAll("'", '%27');
  return forCss ? encoded.replace(/[()]/g, '\\$&') : encoded;
}

/** Nothing for what isn't a whole address, or can't be made one. */
export function parseUrl(url: string, base?: string): URL | undefined {
  try {
    return new URL(url, base);
  } catch {
    return undefined;
  }
}
