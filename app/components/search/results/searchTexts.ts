import { pluralize } from '../../../shared/filters/text';
import type { ProductListPage } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Search results, with the corrections of the search term. */
export interface SearchReply extends ProductListPage {
  initial_search_term?: string;
  primary_search_term?: string;
  recall_strategies_applied?: ('REFORMULATION' | 'SPELL_CORRECTION')[];
  search_provider?: string;
}

/** Returns the word and its possible plural forms. */
const getForms = (word: string) => [word, `${word}s`, `${word}es`, word.replace(/y$/, 'ies')];

/** Ignores case and plural forms. */
function areDifferentTerms(one = '', other = '') {
  const [word, second] = [one.trim().toLowerCase(), other.trim().toLowerCase()];
  return !getForms(word).includes(second) && !getForms(second).includes(word);
}

/** True if the server has corrected the search term with this strategy. */
export const hasStrategy = (reply: SearchHeading['reply'], strategy: 'REFORMULATION' | 'SPELL_CORRECTION') =>
  Boolean(
    reply?.primary_search_term &&
      areDifferentTerms(reply.primary_search_term, reply.initial_search_term) &&
      reply.recall_strategies_applied?.includes(strategy),
  );

interface SearchHeading {
  term: string;
  reply?: Omit<SearchReply, 'items'>;
  /** Number of placements, shown if there are no products. */
  placementCount: number;
  hasPrimaryResults: boolean;
  hasSecondaryResults: boolean;
  /** Description of the active filters. */
  suffix?: string;
  /** True if the names of the filters are shown after the heading. */
  hasTail: boolean;
}

/** Returns the heading as plain text: `12 results for "milk"`. */
export function searchHeading({ lang }: Pick<Services, 'lang'>, heading: SearchHeading) {
  const { term, reply, placementCount, hasPrimaryResults, hasSecondaryResults, suffix, hasTail } = heading;
  const { nothingFound, resultsForTerm, searchingFor } = texts;
  const corrected = reply?.primary_search_term;
  const shown = corrected && areDifferentTerms(corrected, term) ? corrected : term;
  if (!reply) return lang.templateAsString(searchingFor, { searchTerm: shown });
  const searchTerm = [shown, suffix].filter(Boolean).join(' ');
  const tail = hasTail ? ',' : '';
  if (!hasPrimaryResults) return lang.templateAsString(nothingFound, { searchResult: searchTerm }) + tail;
  const count = reply.item_count || placementCount;
  const label = pluralize('result', count);
  const text = lang.templateAsString(resultsForTerm, { count: hasSecondaryResults ? '' : count, label, searchTerm });
  // Without a number, the text starts with a lowercase word.
  return (text + tail).trim().replace(/^\w/, (letter) => letter.toUpperCase());
}
