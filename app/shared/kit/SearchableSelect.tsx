/*
 * Filters a fixed list of options in the browser and shows the matches through a `Typeahead`. The
 * selected value belongs to the parent, while the text being typed is local state. Selecting an
 * option or leaving the field drops that text, and the field shows the label of the selected
 * option again.
 */
import { useState } from 'react';
import type { SelectOption } from './Select';
import { Typeahead, type TypeaheadProps } from './Typeahead';
import './SearchableSelect.css';
import { texts } from './texts';

interface SearchableSelectProps<Option extends SelectOption>
  extends Omit<
    TypeaheadProps<Option>,
    | 'value'
    | 'onChange'
    | 'items'
    | 'itemKey'
    | 'renderItem'
    | 'onSelect'
    | 'onSearch'
    | 'minLength'
    | 'delay'
    | 'startIndex'
  > {
  options: readonly Option[];
  value: Option['value'] | undefined;
  onChange: (value: Option['value'], option: Option) => void;
  renderItem?: (option: Option) => React.ReactNode;
}

/** A select for long lists: typing narrows the list. Suggestions that a server finds are a Typeahead's. */
export function SearchableSelect<Option extends SelectOption>(props: SearchableSelectProps<Option>) {
  const { options, value, onChange, renderItem = (option) => option.label, className = '', ...field } = props;
  // `undefined` means that the user isn't typing. An empty string means that they have cleared the
  // field, which then has to stay empty instead of showing the selected label.
  const [typed, setTyped] = useState<string>();
  // Searched in all options, so that a selected but disabled option still shows its label.
  const chosen = options.find((option) => option.value === value);
  const words = typed?.trim().toLowerCase() ?? '';
  // Typing " Ger " offers "Germany" and "Algeria". Without typed text, every enabled option is
  // offered.
  const offered = options.filter((option) => !option.disabled && option.label.toLowerCase().includes(words));
  // `startIndex` is the first match while there is typed text, otherwise the selected option, or
  // -1 if there is none.
  return (
    <Typeahead
      minLength={0}
      openOnFocus
      selectAllOnFocus
      noItemsMessage={texts.noMatches}
      {...field}
      className={`kit-searchable-select ${className}`}
      startIndex={offered.findIndex((option) => words || option.value === value)}
      value={typed ?? chosen?.label ?? ''}
      onChange={setTyped}
      items={offered}
      itemKey={(option) => option.value}
      renderItem={renderItem}
      onSelect={(option) => {
        setTyped(undefined);
        onChange(option.value, option);
      }}
      onBlur={(event) => {
        setTyped(undefined);
        field.onBlur?.(event);
      }}
    />
  );
}
