import { makeAutoObservable } from 'mobx';
import { wait } from '../../../shared/util/wait';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { SearchSource } from './submitSearch';
import type { SearchSuggestion } from './TypeaheadPopup';
import { texts } from './texts';

/** Element id of the list of suggestions. */
export const TYPEAHEAD_LIST_ID = 'typeahead-search-results-list';

const MIN_LENGTH = 3;
/** Debounce time for suggestion requests, and minimum duration of a submission, in milliseconds. */
const WAIT_TIME = 400;

/** State of the search box: text, suggestions and submission. */
export class SearchBox {
  searchTerm = '';
  autocompleteResults: readonly SearchSuggestion[] = [];
  /** Index of the selected suggestion, -1 for none. */
  activeIndex = -1;
  typeahead_popupOpen = false;
  isInFocus = false;
  /** True until the results page is shown. */
  transitioningToSearchResult = false;
  /** The text that the current suggestions belong to. */
  private suggestedFor = '';
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly services: Services,
    private readonly liteMode: boolean,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  private get text() {
    return this.searchTerm.trim();
  }

  /** Screen reader message if there are no suggestions. `TypeaheadPopup` announces the others. */
  get resultsVoiceOver() {
    const isEmpty = this.suggestedFor && this.suggestedFor === this.text && !this.autocompleteResults.length;
    const { lang } = this.services;
    return isEmpty ? lang.templateAsString(texts.aria.resultsAvailable, { count: 0 }) : '';
  }

  setText(text: string) {
    clearTimeout(this.timer);
    this.searchTerm = text;
    this.close();
  }

  /** Handles user input and fetches suggestions. Keeps the previous ones until the response arrives. */
  handleInput(text: string) {
    const wasOpen = this.typeahead_popupOpen;
    this.setText(text);
    if (this.text.length < MIN_LENGTH) return;
    this.typeahead_popupOpen = wasOpen;
    this.timer = setTimeout(() => void this.autocomplete(), WAIT_TIME);
  }

  async autocomplete() {
    const { liteMode, services, text } = this;
    if (this.transitioningToSearchResult) return;
    const found = loadActions(services).then((code) => code.findSuggestions(services, text, { liteMode }));
    this.showSuggestions(text, await found.catch(() => []));
  }

  private showSuggestions(text: string, suggestions: SearchSuggestion[]) {
    if (text !== this.text) return;
    this.suggestedFor = text;
    this.autocompleteResults = suggestions;
    this.activeIndex = -1;
    this.typeahead_popupOpen = suggestions.length > 0 && this.isInFocus && !this.transitioningToSearchResult;
  }

  /** Selects the next or previous suggestion. Between the last and the first one, none is selected. */
  moveSelection(step: 1 | -1) {
    const positions = this.autocompleteResults.length + 1;
    if (this.suggestedFor !== this.text || positions === 1) return;
    if (this.typeahead_popupOpen) this.activeIndex = ((this.activeIndex + 1 + step + positions) % positions) - 1;
    else this.typeahead_popupOpen = true;
  }

  setActive(index: number) {
    this.activeIndex = index;
  }

  close() {
    this.typeahead_popupOpen = false;
    this.activeIndex = -1;
  }

  setFocus(isInFocus: boolean) {
    this.isInFocus = isInFocus;
    if (!isInFocus) this.close();
  }

  /** Submits a suggestion or, by default, the entered text. */
  async search(entry?: SearchSuggestion, source: SearchSource = 'navigation') {
    const { services } = this;
    const submitted = entry ?? this.getTypedEntry();
    if (!submitted.label || this.transitioningToSearchResult) return;
    clearTimeout(this.timer);
    if (!submitted.isRedirect) this.searchTerm = submitted.label;
    this.transitioningToSearchResult = true;
    this.setFocus(false);
    const delay = wait(WAIT_TIME);
    const code = loadActions(services);
    try {
      const [{ submitSearch }] = await Promise.all([code, delay]);
      await submitSearch(services, submitted, source);
    } catch {
      // The error was already shown.
    }
    this.transitioningToSearchResult = false;
  }

  private getTypedEntry(): SearchSuggestion {
    const [first] = this.autocompleteResults;
    const opensRedirect = this.services.config.searchNavEnableFirstRedirectOnEnter && this.suggestedFor === this.text;
    return this.text && opensRedirect && first?.isRedirect ? first : { label: this.text };
  }
}
