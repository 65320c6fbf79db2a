import { pluralize } from '../../../shared/filters/text';
import type { ProductListPage } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** The products of a search, and what the server has made of its term. */
export interface SearchReply extends ProductListPage {
  initial_search_term?: string;
  primary_search_term?: string;
  recall_strategies_applied?: ('REFORMULATION' | 'SPELL_CORRECTION')[];
  search_provider?: string;
}

/** A word, and how its plural may be spelt. */
const getForms = (word: string) => [word, `${word}s`, `${word}es`, word.replace(/y$/, 'ies')];

/** Whether two terms are different searches. One word and its plural are the same. */
export function areDifferentTerms(one = '', other = '') {
  const [word, second] = [one.trim().toLowerCase(), other.trim().toLowerCase()];
  return !getForms(word).includes(second) && !getForms(second).includes(word);
}

/** Whether the server has searched for other words than those that were typed, in one of its ways. */
export const hasStrategy = (reply: SearchHeading['reply'], strategy: 'REFORMULATION' | 'SPELL_CORRECTION') =>
  Boolean(
    reply?.primary_search_term &&
      areDifferentTerms(reply.primary_search_term, reply.initial_search_term) &&
      reply.recall_strategies_applied?.includes(strategy),
  );

interface SearchHeading {
  term: string;
  reply?: Omit<SearchReply, 'items'>;
  /** Counted only where nothing else was found. */
  pictures: number;
  hasPrimaryResults: boolean;
  hasSecondaryResults: boolean;
  /** What narrows the search, in words behind the term. */
  suffix?: string;
  /** The names of the filters follow. */
  hasTail: boolean;
}

/** "12 results for "milk"". All of it is text, whatever the term holds. */
export function searchHeading({ lang }: Pick<Services, 'lang'>, heading: SearchHeading) {
  const { term, reply, pictures, hasPrimaryResults, hasSecondaryResults, suffix, hasTail } = heading;
  const { nothingFound, resultsForTerm, searchingFor } = texts;
  const corrected = reply?.primary_search_term;
  const shown = corrected && areDifferentTerms(corrected, term) ? corrected : term;
  if (!reply) return lang.templateAsString(searchingFor, { searchTerm: shown });
  const searchTerm = [shown, suffix].filter(Boolean).join(' ');
  const tail = hasTail ? ',' : '';
  if (!hasPrimaryResults) return lang.templateAsString(nothingFound, { searchResult: searchTerm }) + tail;
  const count = reply.item_count || pictures;
  const label = pluralize('result', count);
  const text = lang.templateAsString(resultsForTerm, { count: hasSecondaryResults ? '' : count, label, searchTerm });
  // Without a number in front, the text begins with its label.
  return (text + tail).trim().replace(/^\w/, (letter) => letter.toUpperCase());
}
