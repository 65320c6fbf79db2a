import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import { type Services, useServices } from '../../../shell/services';
import { loadSuggestionCode, Searchbox, type SearchboxProps } from './Searchbox';
import type { SearchSuggestion } from './suggestions';
import { texts } from './texts';

const MIN_LENGTH = 3;
/** Milliseconds that somebody doesn't type before the server is asked. */
const DEBOUNCE = 250;
const NO_ITEMS: readonly SearchSuggestion[] = [];

type SearchBarProps = Omit<SearchboxProps, 'items' | 'itemsFor' | 'inputVal' | 'onChange'>;

/** The search box of the newer header, with what the server suggests. */
export const SearchBar = observer(function SearchBar(props: SearchBarProps) {
  const { placeholder = texts.searchPlaceholder, ...searchbox } = props;
  const services = useServices();
  const pageTerm = getPageTerm(services);
  // What the page shows results for, until somebody types.
  const [text, setText] = useState(pageTerm);
  const [lastPageTerm, setLastPageTerm] = useState(pageTerm);
  const [typed, setTyped] = useState('');
  // One or two characters leave the rows as they are; an empty field has none.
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
  // Who reads this follows every change of page.
  void getHistory().location;
  return router.globals.params.search_term ?? '';
}
