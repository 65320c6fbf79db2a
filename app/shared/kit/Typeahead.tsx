import { type ChangeEvent, type KeyboardEvent, type ReactNode, useEffect, useId, useRef, useState } from 'react';
import { LoadingDots } from './Loading';
import { TextField, type TextFieldProps } from './TextField';
import { LiveRegion } from './VisuallyHidden';
import './Typeahead.css';

export interface TypeaheadProps<Item> extends Omit<TextFieldProps, 'value' | 'onChange' | 'onSelect' | 'ref'> {
  value: string;
  onChange: (text: string) => void;
  /** What is suggested for the typed text; nothing while there is no answer. The owner finds it. */
  items: readonly Item[] | undefined;
  itemKey: (item: Item) => string | number;
  renderItem: (item: Item) => ReactNode;
  /** A suggestion was chosen. */
  onSelect: (item: Item) => void;
  /** Asks for suggestions a moment after the last letter, from `minLength` letters on. */
  onSearch?: (text: string) => void;
  minLength?: number;
  selectAllOnFocus?: boolean;
  loading?: boolean;
  loadingMessage?: ReactNode;
  noItemsMessage?: ReactNode;
}

/** Milliseconds after the last letter until suggestions are asked for. */
const DELAY = 400;

/** The place before the first suggestion is the field itself: there Enter sends what was typed. */
const FIELD = -1;

/** A text field that suggests. */
export function Typeahead<Item>({
  value,
  onChange,
  items,
  itemKey,
  renderItem,
  onSelect,
  onSearch,
  minLength = 3,
  selectAllOnFocus,
  loading,
  loadingMessage,
  noItemsMessage,
  className = '',
  ...field
}: TypeaheadProps<Item>) {
  const listId = useId();
  const [isOpen, setOpen] = useState(false);
  const [active, setActive] = useState(FIELD);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const count = items?.length ?? 0;
  const message = loading ? loadingMessage : items && !count && noItemsMessage;
  const shows = isOpen && value.trim().length >= minLength && Boolean(loading || message || count);

  function type({ target }: ChangeEvent<HTMLInputElement>) {
    onChange(target.value);
    setOpen(true);
    setActive(FIELD);
    clearTimeout(timer.current);
    if (onSearch && target.value.trim().length >= minLength)
      timer.current = setTimeout(() => onSearch(target.value.trim()), DELAY);
  }

  function close() {
    setOpen(false);
    setActive(FIELD);
  }

  function choose(item: Item) {
    clearTimeout(timer.current);
    close();
    onSelect(item);
  }

  function move(event: KeyboardEvent<HTMLInputElement>) {
    const chosen = items?.[active];
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') {
      setOpen(true);
      const step = event.key === 'ArrowDown' ? 1 : -1;
      if (count) setActive(((active + 1 + step + count + 1) % (count + 1)) - 1);
    } else if (event.key === 'Enter' && shows && chosen) choose(chosen);
    else if (event.key === 'Escape' && shows) close();
    else return field.onKeyDown?.(event);
    event.preventDefault();
  }

  return (
    <div className={`kit-typeahead ${className}`}>
      <TextField
        autoComplete="off"
        {...field}
        role="combobox"
        aria-autocomplete="list"
        aria-expanded={shows}
        aria-controls={listId}
        aria-activedescendant={shows && active >= 0 ? `${listId}-${active}` : undefined}
        value={value}
        onChange={type}
        onKeyDown={move}
        onFocus={(event) => {
          if (selectAllOnFocus) event.target.select();
          field.onFocus?.(event);
        }}
        onBlur={(event) => {
          close();
          field.onBlur?.(event);
        }}
      />
      <LiveRegion>{shows && message}</LiveRegion>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a press inside leaves the focus in the field */}
      <div
        role="presentation"
        // What scrolls takes the Tab key otherwise.
        tabIndex={-1}
        className="kit-typeahead-window"
        hidden={!shows}
        onMouseDown={(event) => event.preventDefault()}
      >
        <div className="kit-typeahead-message" aria-hidden="true">
          {message || (loading && <LoadingDots />)}
        </div>
        <div
          role="listbox"
          id={listId}
          aria-label={typeof field.label === 'string' ? field.label : field['aria-label']}
        >
          {items?.map((item, index) => (
            // biome-ignore lint/a11y/useKeyWithClickEvents: the keys are the field's
            <div
              key={itemKey(item)}
              ref={shows && index === active ? scrollHere : undefined}
              id={`${listId}-${index}`}
              role="option"
              tabIndex={-1}
              aria-selected={index === active}
              onClick={() => choose(item)}
            >
              {renderItem(item)}
            </div>
          ))}
        </div>
      </div>
    </div>
  );
}

const scrollHere = (element: HTMLElement | null) => element?.scrollIntoView?.({ block: 'nearest' });
