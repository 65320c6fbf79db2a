import { useEffect, useState } from 'react';
import { useCachedQuery } from '../../../platform/api/useCachedQuery';
import { useServices } from '../../../shell/services';
import { fetchSuggestions } from '../../nav/searchBox/suggestionsApi';
import { Searchbox, type SearchboxProps } from './Searchbox';
import { type SearchSuggestion, toSuggestions } from './suggestions';
import { texts } from './texts';

const MIN_LENGTH = 3;
/** Milliseconds that somebody doesn't type before the server is asked. */
const PAUSE = 250;

type SearchBarProps = Omit<SearchboxProps, 'items' | 'inputVal' | 'onChange'>;

/** The search box of the newer header, with what the server suggests. */
export function SearchBar({ placeholder = texts.searchPlaceholder, ...searchbox }: SearchBarProps) {
  const services = useServices();
  const [typed, setTyped] = useState('');
  const [term, setTerm] = useState('');
  const [items, setItems] = useState<readonly SearchSuggestion[]>([]);
  const { data: reply } = useCachedQuery({
    queryKey: ['AUTOCOMPLETE', term],
    queryFn: () => fetchSuggestions(services, term),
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
    if (isLong) setItems(toSuggestions(services, reply));
  }, [services, isLong, reply]);
  useEffect(() => {
    if (!typed) setItems([]);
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
