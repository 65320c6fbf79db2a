import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import { type Services, useServices } from '../../../shell/services';
import { loadSuggestionCode, Searchbox, type SearchboxProps } from './Searchbox';
import type { SearchSuggestion } from './suggestions';
import { texts } from './texts';

const MIN_LENGTH = 3;
/** Debounce time for suggestion requests, in milliseconds. */
const DEBOUNCE = 250;
const NO_ITEMS: readonly SearchSuggestion[] = [];

type SearchBarProps = Omit<SearchboxProps, 'items' | 'itemsFor' | 'inputVal' | 'onChange'>;

/** `Searchbox` with suggestions from the server, for the newer header. */
export const SearchBar = observer(function SearchBar(props: SearchBarProps) {
  const { placeholder = texts.searchPlaceholder, ...searchbox } = props;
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
    queryFn: () => loadSuggestionCode().then((code) => code.getSuggestions(services, term)),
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

  return (
    <Searchbox
      ariaInputLabel={placeholder}
      {...searchbox}
      placeholder={placeholder}
      items={items}
      itemsFor={term}
      inputVal={text}
      onChange={handleInput}
    />
  );
});

function getPageTerm({ getHistory, router }: Services): string {
  // Makes the observer render again after each page change.
  void getHistory().location;
  return router.globals.params.search_term ?? '';
}
