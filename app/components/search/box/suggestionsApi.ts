import type { AutocompleteResponse } from '../../../shared/records/suggestions';
import type { Services } from '../../../shell/services';

/** Quiet: an error message would interrupt typing. */
export const fetchSuggestions = ({ http }: Services, search_term: string) =>
  http.request<Partial<AutocompleteResponse>>('GET', ['autocomplete'], { query: { search_term }, quiet: true });
