import type { Transition } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import {
  type FormEvent,
  type KeyboardEvent,
  useEffect,
  useEffectEvent,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { isSearchState } from './resultStates';
import { SearchBox, TYPEAHEAD_LIST_ID } from './searchBox';
import type { SearchSource } from './submitSearch';
import type { SearchSuggestion } from './TypeaheadPopup';
import './KovraSearchNav.css';
import { texts } from './texts';

interface KovraSearchNavProps {
  /** Text of the field. Changes replace the user's input. */
  searchTerm?: string;
  /** True if the search bar on phones is in search mode. */
  isSearching?: boolean;
  /** On phones, focuses the field each time it becomes true. */
  focusSearchBar?: boolean;
  /** Focuses the field on mount. */
  focusInitially?: boolean;
  /** Requests the start or end of the search mode on phones. */
  setSearchingTo?: (newValue: boolean) => void;
  /** For pages that add items to an order: suggests only products, and always shows the search button. */
  liteMode?: boolean;
}

const TypeaheadPopup = lazyComponent(() => loadActionsQuietly().then((code) => code.TypeaheadPopup));

const DESCRIPTION_ID = 'search-nav-input-screen-reader-description';

/** Search box of the header. The newer header has `SearchBar` instead. */
export const KovraSearchNav = observer(function KovraSearchNav(props: KovraSearchNavProps) {
  const { searchTerm = '', isSearching, focusSearchBar, focusInitially, setSearchingTo, liteMode = false } = props;
  const services = useServices();
  const { barcodeScanner, config, mobileService } = services;
  const { aria } = texts;
  const { isMobile } = mobileService;
  const [box] = useState(() => new SearchBox(services, liteMode));
  const form = useRef<HTMLFormElement>(null);
  const field = useRef<HTMLInputElement>(null);
  const listItemId = useId();
  const { activeIndex, autocompleteResults, transitioningToSearchResult, typeahead_popupOpen: isOpen } = box;

  // A layout effect runs before the user can type.
  useLayoutEffect(() => box.setText(searchTerm), [box, searchTerm]);
  useEffect(() => {
    if (focusInitially) field.current?.focus();
  }, []);
  useEffect(() => {
    // The field may still be sliding in: don't scroll to it.
    if (isMobile && focusSearchBar) field.current?.focus({ preventScroll: true });
  }, [isMobile, focusSearchBar]);
  useEffect(() => {
    // Closes the on-screen keyboard and the suggestions after each end of the search mode, including "Back".
    if (isMobile && isSearching === false) field.current?.blur();
  }, [isMobile, isSearching]);

  usePageSync(box, (transition) => {
    const { search_term } = transition.params();
    if (!isSearchState(transition.to().name)) clearSearch();
    else if (search_term !== transition.params('from').search_term) box.setText(search_term ?? '');
  });

  async function search(entry?: SearchSuggestion, source?: SearchSource) {
    await box.search(entry, source);
    // If the page already shows these results, no page change ends the search mode.
    if (isMobile && box.searchTerm) setSearchingTo?.(false);
    // Keeps the focus if the user has moved it outside of the form.
    const { activeElement } = document;
    if (activeElement instanceof HTMLElement && form.current?.contains(activeElement)) activeElement.blur();
  }

  function submit(event: FormEvent) {
    event.preventDefault();
    if (box.searchTerm.trim()) void search();
    else field.current?.focus();
  }

  function clearSearch(isFromButton = false) {
    if (isMobile && box.searchTerm && !isFromButton) setSearchingTo?.(false);
    box.setText('');
    if (isMobile && isFromButton) field.current?.focus();
  }

  function moveTo(step: 1 | -1) {
    box.moveSelection(step);
    // On zoomed pages, the list extends below the visible area.
    document.getElementById(`${listItemId}-${box.activeIndex}`)?.scrollIntoView({ block: 'nearest' });
  }

  function handleKeyDown(event: KeyboardEvent) {
    if (event.key === 'ArrowDown') moveTo(1);
    else if (event.key === 'ArrowUp') moveTo(-1);
    else if (event.key === 'Enter' && isOpen && activeIndex >= 0)
      void search(autocompleteResults[activeIndex], 'autocomplete');
    else if (event.key === 'Escape' && isOpen) box.close();
    else if (event.key === 'Escape' && !isMobile) box.setText('');
    else return;
    event.preventDefault();
  }

  return (
    <search
      className="search-nav"
      data-searching={isSearching || undefined}
      onBlur={({ relatedTarget }) => {
        if (isMobile && relatedTarget && !relatedTarget.closest('.mobile-search-bar')) setSearchingTo?.(false);
      }}
    >
      <form ref={form} onSubmit={submit}>
        <input
          ref={field}
          id="search-nav-input"
          name="search"
          type={isMobile ? 'input' : 'search'}
          enterKeyHint="search"
          {...(!isMobile && { role: 'combobox', 'aria-expanded': isOpen })}
          placeholder={texts.searchPlaceholder}
          autoComplete="off"
          aria-label={texts.searchPlaceholder}
          aria-autocomplete="list"
          aria-haspopup="listbox"
          aria-controls={TYPEAHEAD_LIST_ID}
          aria-activedescendant={isOpen && activeIndex >= 0 ? `${listItemId}-${activeIndex}` : undefined}
          aria-describedby={DESCRIPTION_ID}
          disabled={transitioningToSearchResult}
          value={box.searchTerm}
          onChange={({ target }) => box.handleInput(target.value)}
          onKeyDown={handleKeyDown}
          onFocus={() => {
            box.setFocus(true);
            if (isMobile) setSearchingTo?.(true);
          }}
          onBlur={() => box.setFocus(false)}
        />
        <span id={DESCRIPTION_ID} className="visually-hidden" aria-hidden={!box.isInFocus}>
          {isMobile ? texts.searchScreenReaderDescriptionMobile : texts.searchScreenReaderDescriptionDesktop}
        </span>
        <LiveRegion assertive>{box.resultsVoiceOver}</LiveRegion>
        {isMobile && box.searchTerm && (
          <Button
            id="search-nav-clear-delete"
            variant="plain"
            round
            iconBefore="icon-close"
            aria-label={aria.clearSearch}
            onClick={() => clearSearch(true)}
          />
        )}
        {/* The scanner adds products to the cart, not to the order being edited. */}
        {isMobile && !liteMode && config.enableBarcodeScanner && barcodeScanner.isSupported() && (
          <ButtonLink
            to="main.scanBarcode"
            id="search-nav-barcode-scanner"
            variant="plain"
            round
            iconBefore="icon-barcode"
            aria-label={aria.scanBarcode}
          />
        )}
        {isMobile && !liteMode && (
          <Button
            type="submit"
            id="search-nav-clear"
            variant="plain"
            round
            iconBefore="icon-search"
            aria-label={aria.submitSearch}
          />
        )}
        {(!isMobile || liteMode) && (
          <Button type="submit" id="search-nav-search" round iconBefore="icon-search" aria-label={aria.search} />
        )}
      </form>
      {box.isInFocus && (
        <TypeaheadPopup
          matches={autocompleteResults.map((model, index) => ({
            id: `${listItemId}-${index}`,
            label: model.label,
            model,
          }))}
          isOpen={isOpen}
          activeIndex={activeIndex}
          query={box.searchTerm}
          select={(index) => void search(autocompleteResults[index], 'autocomplete')}
          selectActive={(index) => box.setActive(index)}
        />
      )}
    </search>
  );
});

/** Calls `sync` after each page change, unless text was entered during the transition. */
function usePageSync(box: SearchBox, sync: (transition: Transition) => void) {
  const { transitionService } = useServices().router;
  const handleSuccess = useEffectEvent(sync);
  useLayoutEffect(() => {
    let textAtStart = box.searchTerm;
    const deregisterHooks = [
      // A lazy-loaded page causes a second transition, which continues the first one.
      transitionService.onCreate({}, (transition) => {
        const isContinued = !transition.from().name || transition.redirectedFrom();
        if (!isContinued) textAtStart = box.searchTerm;
      }),
      transitionService.onSuccess({}, (transition) => textAtStart === box.searchTerm && handleSuccess(transition)),
    ];
    return () => {
      for (const stop of deregisterHooks) stop();
    };
  }, [box, transitionService]);
}
