/*
 * Renders a text field with a list of suggestions, while the parent owns both the text and the
 * items. Typing reports the text at once through `onChange` and, after a pause, through
 * `onSearch`; the parent then passes new `items`, and choosing one ends in `onSelect`. The focus
 * stays in the input meanwhile: `active` is the index of the highlighted option, which the input
 * refers to by `aria-activedescendant`.
 */
import { type ChangeEvent, type KeyboardEvent, type ReactNode, useEffect, useId, useRef, useState } from 'react';
import { LoadingDots } from './Loading';
import { TextField, type TextFieldProps } from './TextField';
import { LiveRegion } from './VisuallyHidden';
import './Typeahead.css';

interface TypeaheadProps<Item> extends Omit<TextFieldProps, 'value' | 'onChange' | 'onSelect' | 'ref'> {
  value: string;
  onChange: (text: string) => void;
  /** Suggestions for the current text; `undefined` while they are loading. Fetched by the parent. */
  items: readonly Item[] | undefined;
  itemKey: (item: Item) => string | number;
  renderItem: (item: Item) => ReactNode;
  onSelect: (item: Item) => void;
  /** Debounced; called from `minLength` characters on. */
  onSearch?: (text: string) => void;
  minLength?: number;
  selectAllOnFocus?: boolean;
  loading?: boolean;
  loadingMessage?: ReactNode;
  noItemsMessage?: ReactNode;
}

/** Debounce of `onSearch` in milliseconds. */
const SEARCH_DELAY = 400;

/** Index of the input itself, where Enter submits the typed text. */
const INPUT_INDEX = -1;

/** Text input with suggestions. */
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
  const [active, setActive] = useState(INPUT_INDEX);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // A pending search must not call the parent after the field was unmounted.
  useEffect(() => () => clearTimeout(timer.current), []);

  const count = items?.length ?? 0;
  // Stays empty while `items` is `undefined`, so that `noItemsMessage` is not shown before there
  // is a result.
  const message = loading ? loadingMessage : items && !count && noItemsMessage;
  // `isOpen` is only the wish to show the list. It stays hidden without content, or if the trimmed
  // text is too short.
  const isListVisible = isOpen && value.trim().length >= minLength && Boolean(loading || message || count);

  function handleChange({ target }: ChangeEvent<HTMLInputElement>) {
    onChange(target.value);
    setOpen(true);
    setActive(INPUT_INDEX);
    // Comes before the length check, so that shortening "app" to "ap" also cancels the search for
    // "app".
    clearTimeout(timer.current);
    if (onSearch && target.value.trim().length >= minLength)
      timer.current = setTimeout(() => onSearch(target.value.trim()), SEARCH_DELAY);
  }

  function close() {
    setOpen(false);
    setActive(INPUT_INDEX);
  }

  function select(item: Item) {
    // Without this, a search for the typed text could still start after the choice.
    clearTimeout(timer.current);
    close();
    onSelect(item);
  }

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    // `undefined` at `INPUT_INDEX`, so that Enter is passed on and the browser can submit the
    // form.
    const selected = items?.[active];
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') {
      setOpen(true);
      const step = event.key === 'ArrowDown' ? 1 : -1;
      // Cycles through the input and the options. With 2 items, ArrowUp at -1 gives (-1 + 1 - 1 +
      // 3) % 3 - 1 = 1, the last option, and ArrowDown at 1 gives 6 % 3 - 1 = -1, the input.
      // Adding `count + 1` keeps the left side of `%` from being negative.
      if (count) setActive(((active + 1 + step + count + 1) % (count + 1)) - 1);
    } else if (event.key === 'Enter' && isListVisible && selected) select(selected);
    else if (event.key === 'Escape' && isListVisible) close();
    else return field.onKeyDown?.(event);
    // Reached only by keys that were handled above: the text cursor does not jump, and Enter does
    // not submit the form.
    event.preventDefault();
  }

  return (
    <div className={`kit-typeahead ${className}`}>
      <TextField
        autoComplete="off"
        {...field}
        role="combobox"
        aria-autocomplete="list"
        aria-expanded={isListVisible}
        aria-controls={listId}
        aria-activedescendant={isListVisible && active >= 0 ? `${listId}-${active}` : undefined}
        value={value}
        onChange={handleChange}
        onKeyDown={handleKeyDown}
        onFocus={(event) => {
          if (selectAllOnFocus) event.target.select();
          // This handler replaces the one in `field`, which is spread earlier, so it has to call
          // it.
          field.onFocus?.(event);
        }}
        onBlur={(event) => {
          // Pressing the mouse on the list does not blur the input, because the list prevents the
          // default of `onMouseDown`. Otherwise the list would be hidden before the click arrives.
          close();
          field.onBlur?.(event);
        }}
      />
      <LiveRegion>{isListVisible && message}</LiveRegion>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: clicks inside keep the focus in the input */}
      <div
        role="presentation"
        // Scrollable elements are in the tab order by default.
        tabIndex={-1}
        className="kit-typeahead-window"
        hidden={!isListVisible}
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
            // biome-ignore lint/a11y/useKeyWithClickEvents: the input handles the keyboard
            <div
              key={itemKey(item)}
              ref={isListVisible && index === active ? scrollIntoView : undefined}
              id={`${listId}-${index}`}
              role="option"
              tabIndex={-1}
              aria-selected={index === active}
              onClick={() => select(item)}
            >
              {renderItem(item)}
            </div>
          ))}
        </div>
      </div>
    </div>
  );
}

/**
 * Defined outside the component to keep its identity: React calls it when an option becomes
 * active, not on every render. React passes `null` when it detaches the ref.
 */
const scrollIntoView = (element: HTMLElement | null) => element?.scrollIntoView?.({ block: 'nearest' });
