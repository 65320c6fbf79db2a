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
  /** Asks for suggestions: `delay` ms after the last letter, from `minLength` letters on. */
  onSearch?: (text: string) => void;
  minLength?: number;
  delay?: number;
  /** Suggestions show as soon as the field has the focus, not only after typing. */
  openOnFocus?: boolean;
  /** The suggestion that Enter takes at first. None, so that Enter sends what was typed. */
  startIndex?: number;
  selectAllOnFocus?: boolean;
  loading?: boolean;
  loadingMessage?: ReactNode;
  noItemsMessage?: ReactNode;
  /** Stand in the list's window above and below the suggestions. */
  listHeader?: ReactNode;
  listFooter?: ReactNode;
}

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
  delay = 400,
  openOnFocus,
  startIndex = -1,
  selectAllOnFocus,
  loading,
  loadingMessage,
  noItemsMessage,
  listHeader,
  listFooter,
  className = '',
  ...field
}: TypeaheadProps<Item>) {
  const listId = useId();
  const [isOpen, setOpen] = useState(false);
  const [moved, setMoved] = useState<number>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const count = items?.length ?? 0;
  const active = moved ?? startIndex;
  const message = loading ? loadingMessage : items && !count && noItemsMessage;
  const shows = isOpen && value.trim().length >= minLength && Boolean(loading || message || count);

  function type({ target }: ChangeEvent<HTMLInputElement>) {
    onChange(target.value);
    setOpen(true);
    setMoved(undefined);
    clearTimeout(timer.current);
    if (onSearch && target.value.trim().length >= minLength)
      timer.current = setTimeout(() => onSearch(target.value.trim()), delay);
  }

  function close() {
    setOpen(false);
    setMoved(undefined);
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
      // The place before the first suggestion is the field itself.
      if (count) setMoved(((active + 1 + step + count + 1) % (count + 1)) - 1);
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
          if (openOnFocus) setOpen(true);
          field.onFocus?.(event);
        }}
        onClick={(event) => {
          if (openOnFocus) setOpen(true);
          field.onClick?.(event);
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
        {listHeader}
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
        {listFooter}
      </div>
    </div>
  );
}

const scrollHere = (element: HTMLElement | null) => element?.scrollIntoView?.({ block: 'nearest' });
