import { useEffect, useState } from 'react';
import { useCachedQuery } from '../../../platform/api/useCachedQuery';
import { useServices } from '../../../shell/services';
import { fetchSuggestionCode, Searchbox, type SearchboxProps } from './Searchbox';
import type { SearchSuggestion } from './suggestions';
import { texts } from './texts';

const MIN_LENGTH = 3;
/** Milliseconds that somebody doesn't type before the server is asked. */
const PAUSE = 250;
const NONE: readonly SearchSuggestion[] = [];

type SearchBarProps = Omit<SearchboxProps, 'items' | 'inputVal' | 'onChange'>;

/** The search box of the newer header, with what the server suggests. */
export function SearchBar({ placeholder = texts.searchPlaceholder, ...searchbox }: SearchBarProps) {
  const services = useServices();
  const [typed, setTyped] = useState('');
  const [term, setTerm] = useState('');
  const [items, setItems] = useState(NONE);
  const { data: found = NONE } = useCachedQuery({
    queryKey: ['AUTOCOMPLETE', term],
    queryFn: () => fetchSuggestionCode().then((code) => code.suggest(services, term)),
    enabled: Boolean(term),
    retry: false,
  });

  useEffect(() => {
    if (typed.length < MIN_LENGTH) return;
    const timer = setTimeout(() => setTerm(typed), PAUSE);
    return () => clearTimeout(timer);
  }, [typed]);

  // One or two characters leave the rows as they are.
  const isLong = typed.length >= MIN_LENGTH;
  useEffect(() => {
    if (isLong) setItems(found);
  }, [isLong, found]);
  useEffect(() => {
    if (!typed) setItems(NONE);
  }, [typed]);

  return (
    <Searchbox
      ariaInputLabel={placeholder}
      {...searchbox}
      placeholder={placeholder}
      items={items}
      inputVal={typed}
      onChange={setTyped}
    />
  );
}
