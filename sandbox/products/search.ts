import MiniSearch from 'minisearch';
import { allCategories, assortment, findCatalogProduct } from './assortment';
import { escapeMarkup } from './escapeMarkup';

/** Removes accents and plural endings: "Jalapeños" → "jalapeno". */
function stem(word: string) {
  const plain = word.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  if (plain.length < 4 || /(ss|us|is)$/.test(plain)) return plain;
  return plain
    .replace(/ies$/, 'y')
    .replace(/(to|x|ch|sh)es$/, '$1')
    .replace(/s$/, '');
}

const splitWords = (text: string) => text.split(/[^\p{L}\p{N}%]+/u).filter(Boolean);

interface Entry {
  id: number;
  name: string;
  brand: string;
  category: string;
}

function createIndex() {
  const index = new MiniSearch<Entry>({
    fields: ['name', 'brand', 'category'],
    tokenize: splitWords,
    processTerm: stem,
    searchOptions: {
      combineWith: 'AND',
      // Also matches the beginning of words, with a lower weight than whole words.
      prefix: (term) => term.length > 2,
      weights: { prefix: 0.3, fuzzy: 0 },
      boost: { name: 4, category: 4, brand: 2 },
      // The last word of a name is the most important: peanut butter cookies are not butter.
      boostDocument: (id, term) =>
        stem(splitWords(findCatalogProduct(id)?.plainName ?? '').at(-1) ?? '') === term ? 2 : 1,
    },
  });
  index.addAll(
    assortment.map(({ id, plainName, brand = '', categories, tags }) => ({
      id,
      name: plainName,
      brand,
      // Without department names such as "Dairy & Eggs", by which a search for eggs would find milk.
      category: [
        ...categories.filter((one) => one.level || !one.name.includes('&')).map((one) => one.name),
        ...tags.map((tag) => tag.replace('_', ' ')),
      ].join(' '),
    })),
  );
  /** Words of all product names by stem, with their frequency. */
  const words = new Map<string, { word: string; count: number }>();
  for (const { name } of assortment)
    for (const word of splitWords(name.toLowerCase())) {
      const entry = words.get(stem(word)) ?? { word, count: 0 };
      words.set(stem(word), { ...entry, count: entry.count + 1 });
    }
  return { index, words };
}

let cachedIndex: ReturnType<typeof createIndex> | undefined;
const getIndex = () => (cachedIndex ??= createIndex());

/** Number of letters to replace, delete, insert or swap. */
function editDistance(one: string, other: string) {
  const rows = [Array.from({ length: other.length + 1 }, (_, index) => index)];
  for (let i = 1; i <= one.length; i++) {
    const row = [i];
    for (let j = 1; j <= other.length; j++) {
      const above = rows[i - 1] ?? [];
      const differs = one[i - 1] === other[j - 1] ? 0 : 1;
      let least = Math.min((above[j] ?? 0) + 1, (row[j - 1] ?? 0) + 1, (above[j - 1] ?? 0) + differs);
      if (i > 1 && j > 1 && one[i - 1] === other[j - 2] && one[i - 2] === other[j - 1])
        least = Math.min(least, (rows[i - 2]?.[j - 2] ?? 0) + 1);
      row.push(least);
    }
    rows.push(row);
  }
  return rows[one.length]?.[other.length] ?? 0;
}

const SYNONYMS: Record<string, string> = { coke: 'cola', oj: 'orange juice', catsup: 'ketchup' };

const sortLetters = (word: string) => [...word].sort().join('');

/** Returns the most similar word of a product name. If several are equally similar, the most frequent one. */
function correctSpelling(word: string) {
  const { words } = getIndex();
  const typed = stem(word);
  if (SYNONYMS[typed]) return SYNONYMS[typed];
  const maxDistance = typed.length > 6 ? 2 : typed.length > 2 ? 1 : 0;
  let best = { word, distance: Number.POSITIVE_INFINITY, count: 0 };
  for (const [candidate, { word: fullWord, count }] of words) {
    if (candidate.startsWith(typed)) return word;
    if (Math.abs(candidate.length - typed.length) > maxDistance) continue;
    // In short words, only swapped letters count as typos. Up to 6 letters, the first one also has to match.
    const needsSameLetters = typed.length < 5 || (typed.length < 7 && candidate[0] !== typed[0]);
    if (needsSameLetters && sortLetters(candidate) !== sortLetters(typed)) continue;
    const distance = editDistance(typed, candidate);
    const isBetter =
      distance <= maxDistance && (distance < best.distance || (distance === best.distance && count > best.count));
    if (isBetter) best = { word: word.endsWith('s') ? fullWord : candidate, distance, count };
  }
  return best.word;
}

const searchIds = (term: string) =>
  getIndex()
    .index.search(term)
    .map(({ id }) => Number(id));

interface SearchResult {
  /** Best match first. */
  ids: number[];
  /** The term that was used after corrections. */
  term: string;
  strategies: ('SPELL_CORRECTION' | 'REFORMULATION')[];
}

/** Without results, first corrects the spelling, then omits unknown words. */
export function searchProducts(typed: string, allowCorrection: boolean): SearchResult {
  const ids = searchIds(typed);
  if (ids.length || !allowCorrection) return { ids, term: typed, strategies: [] };
  const words = splitWords(typed).map(correctSpelling);
  const corrected = words.join(' ');
  const correctedIds = searchIds(corrected);
  if (correctedIds.length) return { ids: correctedIds, term: corrected, strategies: ['SPELL_CORRECTION'] };
  const knownWords = words.filter((word) => searchIds(word).length).join(' ');
  const reduced = searchIds(knownWords).length ? knownWords : (knownWords.split(' ').at(-1) ?? '');
  const reducedIds = searchIds(reduced);
  return reducedIds.length
    ? { ids: reducedIds, term: reduced, strategies: ['REFORMULATION'] }
    : { ids: [], term: typed, strategies: [] };
}

/** Wraps the typed text in `<strong>`. Returns `undefined` if no word starts with it. */
function highlight(text: string, typed: string) {
  const index = ` ${text}`.toLowerCase().indexOf(` ${typed}`);
  if (index < 0) return undefined;
  const end = index + typed.length;
  return `${escapeMarkup(text.slice(0, index))}<strong>${escapeMarkup(text.slice(index, end))}</strong>${escapeMarkup(text.slice(end))}`;
}

const SUGGESTIONS = 8;

/** Returns up to three words, then product names. */
export function getSuggestions(typed: string): string[] {
  const start = typed.trim().toLowerCase();
  const { words } = getIndex();
  const matchingWords = [...words.values()]
    .filter(({ word }) => word.startsWith(start))
    .sort((one, other) => other.count - one.count)
    .slice(0, 3)
    .map(({ word }) => word);
  const names = new Set([...matchingWords, ...assortment.map(({ plainName }) => plainName.toLowerCase())]);
  return [...names].flatMap((name) => highlight(name, start) ?? []).slice(0, SUGGESTIONS);
}

/** Returns categories with a word that starts with the typed text. */
export const findCategories = (typed: string) =>
  allCategories.filter(({ name }) => highlight(name, typed.trim().toLowerCase())).slice(0, 2);
