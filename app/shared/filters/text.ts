/** "1 berry", "2 berries", "2 trays", "2 boxes". */
export function pluralize(word: string, count?: number | string) {
  if (count === 1) return word;
  if (/[^aeiou]y$/.test(word)) return `${word.slice(0, -1)}ies`;
  return word + (/(s|x|ch|sh)$/.test(word) ? 'es' : 's');
}

export const capitalize = (text: string | null | undefined) =>
  text
    ? text
        .trim()
        .toLowerCase()
        .replace(/^./, (first) => first.toUpperCase())
    : '';

/** "Fresh Fruits & Vegetables!" → "fresh-fruits-vegetables". */
export const slugify = (text: string | null | undefined) =>
  text
    ? text
        .toLowerCase()
        .trim()
        .replace(/[^a-z0-9\s-]/g, ' ')
        .replace(/[\s-]+/g, '-')
        .replace(/-$/, '')
    : undefined;

/** Replaces line ends by `<br>`. Render the result with `Markup`, which sanitizes it. */
export const linebreaks = (text: string | null | undefined) => (text ?? '').replace(/[\n\r]/g, '<br>');

/** Formats ten digits as "555-123-4567". */
export function telephone(text: string | null | undefined) {
  const digits = (text ?? '').trim().replace(/[-\s()]/g, '');
  return /^.{9,10}$/.test(digits) ? digits.replace(/^(...)(...)/, '$1-$2-') : digits;
}

/** Separators before the first, fourth and seventh digit. */
const PHONE_SEPARATORS: Record<number, string> = { 0: '(', 3: ') ', 6: '-' };

/** Formats digits as "(555) 123-4567"; also works for an incomplete number. */
export const phoneNumber = (digits: string | null | undefined) =>
  [...(digits ?? '').slice(0, 10)].map((digit, index) => (PHONE_SEPARATORS[index] ?? '') + digit).join('');

export const absoluteUrl = (url: string) => (/^https?:\/\//.test(url) ? url : `http://${url}`);

export const humanBool = (value: unknown) => (value ? 'Yes' : 'No');
