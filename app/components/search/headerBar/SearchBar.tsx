import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import { loadActions } from '../../../shell/lazyLoading';
import { type Services, useServices } from '../../../shell/services';
import type { SearchSuggestion } from '../box/TypeaheadPopup';
import { Searchbox, type SearchboxProps } from './Searchbox';

const MIN_LENGTH = 3;
/** Debounce time for suggestion requests, in milliseconds. */
const DEBOUNCE = 250;
const NO_ITEMS: readonly SearchSuggestion[] = [];

type SearchBarProps = Omit<SearchboxProps, 'items' | 'itemsFor' | 'inputVal' | 'onChange' | 'onSubmit'>;

/**
 * `Searchbox` with suggestions from the server, for the newer header: settings `react.enableHeader` and, on phones,
 * `react.enableMobileHeader`. The other header uses `KovraSearchNav`.
 */
export const SearchBar = observer(function SearchBar(props: SearchBarProps) {
  const services = useServices();
  const pageTerm = getPageTerm(services);
  // The search term of the page, until the user types.
  const [text, setText] = useState(pageTerm);
  const [lastPageTerm, setLastPageTerm] = useState(pageTerm);
  const [typed, setTyped] = useState('');
  // The term of the latest request. One or two characters keep the suggestions, an empty field clears them.
  const [term, setTerm] = useState('');
  const { data: items = NO_ITEMS } = useCachedQuery({
    queryKey: ['AUTOCOMPLETE', term],
    queryFn: () => loadActions(services).then((code) => code.findSuggestions(services, term)),
    enabled: Boolean(term),
    retry: false,
  });

  useEffect(() => {
    if (typed.length < MIN_LENGTH) return;
    const timer = setTimeout(() => setTerm(typed), DEBOUNCE);
    return () => clearTimeout(timer);
  }, [typed]);

  function updateText(value: string) {
    setText(value);
    if (value) return;
    setTyped('');
    setTerm('');
  }
  if (lastPageTerm !== pageTerm) {
    setLastPageTerm(pageTerm);
    updateText(pageTerm);
  }

  function handleInput(value: string) {
    setTyped(value);
    updateText(value);
  }

  const submit: SearchboxProps['onSubmit'] = (entry, source) => {
    const submitting = loadActions(services).then((code) => code.submitSearchBar(services, entry, source));
    // The error was already shown.
    submitting.catch(() => {});
  };

  return (
    <Searchbox {...props} items={items} itemsFor={term} inputVal={text} onChange={handleInput} onSubmit={submit} />
  );
});

function getPageTerm({ getHistory, router }: Services): string {
  // Makes the observer render again after each page change.
  void getHistory().location;
  return router.globals.params.search_term ?? '';
}
