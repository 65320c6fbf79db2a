/** Natural sort order: "item2" before "item10". */
export function naturalSortFunc(a: string, b: string): number {
  const [partsA, partsB] = [splitNumbers(a), splitNumbers(b)];
  for (const [index, partA] of partsA.entries()) {
    const partB = partsB[index];
    if (partB === undefined) break;
    if (partA === partB) continue;
    const difference = Number(partA) - Number(partB);
    return Number.isNaN(difference) ? (partA > partB ? 1 : -1) : difference;
  }
  return partsA.length - partsB.length;
}

/** Splits into numbers and other text. */
const splitNumbers = (text: string) => text.match(/[\d.]+|[^\d.]+/g) ?? [];

/** Positive if version `a` is newer; "2.0.0" equals "2". */
export function semVerDifference(a: string, b: string): number {
  const [partsA, partsB] = [a, b].map((version) => version.replace(/(\.0+)+$/, '').split('.')) as [string[], string[]];
  for (const [index, part] of partsA.entries()) {
    const difference = Number.parseInt(part, 10) - Number.parseInt(partsB[index] ?? '', 10);
    if (difference) return difference;
  }
  return partsA.length - partsB.length;
}

export type Changes<Fields> = { [Name in keyof Fields]: { value: Fields[Name]; changed: boolean } };

/** Returns the updated fields and whether each has changed, ignoring case and dots. */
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

/** Finds all nested objects with this property value. With an empty `key` any property matches. */
export function getObjects(tree: object, key: string, value: unknown): object[] {
  const found: object[] = [];
  for (const [name, member] of Object.entries(tree)) {
    if (typeof member === 'object') {
      if (member) found.push(...getObjects(member, key, value));
      continue;
    }
    // Compares numbers and strings by their text.
    const isEqual = String(member) === String(value);
    if (name === key ? isEqual || value === '' : key === '' && isEqual && !found.includes(tree)) found.push(tree);
  }
  return found;
}

/** Encodes an image URL. Existing escapes stay. */
export const escapeImageUrl = (url: string) =>
  encodeURI(url)
    .replace(/%25(?=[\da-f]{2})/gi, '%')
    .replaceAll("'", '%27');

/** Returns `undefined` if the URL is invalid. */
export function parseUrl(url: string, base?: string): URL | undefined {
  try {
    return new URL(url, base);
  } catch {
    return undefined;
  }
}
