/*
 * Renders a controlled search field and its list of suggestions. The parent owns the text and the
 * items; selection, open state and focus live here. Typing goes out through `onChange` and comes
 * back as new props, which reset the selection or reopen the list during render. Enter, the button
 * and a click on a row all end in `submit`, which picks one entry and hands it to `onSubmit`.
 */
import { observer } from 'mobx-react-lite';
import { type FocusEvent, type FormEvent, type KeyboardEvent, useEffect, useId, useRef, useState } from 'react';
import { useCloseOnBack, useCloseOnOutsideClick } from '../../../shared/hooks/closing';
import { useIsMobile } from '../../../shared/hooks/shopState';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import type { SearchSource } from '../box/submitSearch';
import type { SearchSuggestion } from '../box/TypeaheadPopup';
import { SearchLine } from './SearchLine';
import { useSearchboxColors } from './searchboxColors';
import './Searchbox.css';
import { texts } from './texts';

export interface SearchboxProps {
  items: readonly SearchSuggestion[];
  /** The text that `items` belong to. They are kept while the next request is pending. */
  itemsFor: string;
  inputVal: string;
  onChange: (text: string) => void;
  onSubmit: (entry: SearchSuggestion, source: SearchSource) => void;
  /**
   * Called when focus enters the form as a whole, not when it moves between the field and the
   * button. `onBlur` works the same way for leaving.
   */
  onFocus?: (event: FocusEvent) => void;
  onBlur?: (event: FocusEvent) => void;
  /** Focuses the field when it becomes true, and blurs it when it becomes false. */
  focused?: boolean;
  size: 'regular' | 'large';
}

const LIST_ID = 'search-results';
const DESCRIPTION_ID = 'search-nav-input-screen-reader-description';

/** Search field with a list of suggestions, which the parent provides. */
export const Searchbox = observer(function Searchbox(props: SearchboxProps) {
  const { items, itemsFor, inputVal, onChange, onSubmit, onFocus, onBlur, focused = false, size } = props;
  const { config } = useServices();
  const isMobile = useIsMobile();
  const colors = useSearchboxColors();
  const form = useRef<HTMLFormElement>(null);
  const field = useRef<HTMLInputElement>(null);
  const rowId = useId();
  const [selected, setSelected] = useState(-1);
  const [isOpen, setOpen] = useState(false);
  const [hasFocus, setHasFocus] = useState(false);
  const [previous, setPrevious] = useState({ items, inputVal });
  const isListed = isOpen && items.length > 0;

  // Adjusting state during render avoids showing the new text with the old selection. Items are
  // compared by identity, so the parent must keep the same array between renders; a new one would
  // reopen a list that was closed with Escape.
  if (previous.items !== items || previous.inputVal !== inputVal) {
    setPrevious({ items, inputVal });
    if (previous.inputVal !== inputVal) setSelected(-1);
    // Late suggestions must not cover the search results.
    if (previous.items !== items) setOpen(hasFocus);
  }
  useEffect(() => {
    if (!focused) return;
    const { current: input } = field;
    // The field may still be sliding in: don't scroll to it.
    input?.focus({ preventScroll: true });
    // Runs when `focused` becomes false and on unmount. It uses the element captured above, as the
    // ref may already be null by then.
    return () => input?.blur();
  }, [focused]);
  useCloseOnOutsideClick(isListed, setOpen, form);
  useCloseOnBack(isListed, setOpen);

  // Without an argument, the selected row is taken. At -1 that is undefined, and the typed text or
  // the first redirect is used instead.
  function submit(chosen = items[selected]) {
    const [first] = items;
    // Items for `mil` are kept while `milk` is being typed. Comparing the texts prevents Enter
    // from opening a page suggested for the earlier text.
    const opensRedirect = config.searchNavEnableFirstRedirectOnEnter && itemsFor === inputVal && first?.isRedirect;
    const entry = chosen ?? (opensRedirect ? first : { label: inputVal.trim() });
    setSelected(-1);
    setOpen(false);
    // Blank text is not submitted; the focus goes back to the field instead.
    if (!entry.label) return field.current?.focus();
    // Closes the on-screen keyboard, which covers the results.
    field.current?.blur();
    // A redirect opened by default counts as `navigation`, since no row was chosen.
    onSubmit(entry, chosen ? 'autocomplete' : 'navigation');
  }

  function handleKeyDown(event: KeyboardEvent) {
    if (event.key === 'Escape') setOpen(false);
    if (event.key !== 'ArrowDown' && event.key !== 'ArrowUp') return;
    // Stops the caret from jumping to the start or end of the text.
    event.preventDefault();
    if (!items.length) return;
    setOpen(true);
    // Wraps around without an unselected stop. With 5 items, down from 4 gives 5 % 5 = 0. Up from
    // -1 is first raised to 0, then gives (-1 + 5) % 5 = 4, the last row.
    const next = event.key === 'ArrowDown' ? selected + 1 : Math.max(selected, 0) - 1;
    setSelected((next + items.length) % items.length);
  }

  return (
    <search className="search-nav searchbox" data-size={size} style={isMobile ? colors : undefined}>
      <form
        ref={form}
        onSubmit={(event: FormEvent) => {
          // Prevents the browser from submitting the form itself, which would load a page.
          event.preventDefault();
          submit();
        }}
        onFocus={(event) => {
          if (event.currentTarget.contains(event.relatedTarget)) return;
          setHasFocus(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          // `relatedTarget` is the element that receives the focus. It is null if there is none,
          // which counts as leaving. From then on, arriving items no longer open the list.
          if (event.currentTarget.contains(event.relatedTarget)) return;
          setHasFocus(false);
          onBlur?.(event);
        }}
      >
        <span id={DESCRIPTION_ID} className="visually-hidden" aria-hidden={!hasFocus}>
          {isMobile ? texts.searchScreenReaderDescriptionMobile : texts.searchScreenReaderDescriptionDesktop}
        </span>
        <input
          ref={field}
          id="search-nav-input"
          type="search"
          role="combobox"
          enterKeyHint="search"
          autoComplete="off"
          placeholder={texts.searchPlaceholder}
          aria-label={texts.searchPlaceholder}
          aria-describedby={DESCRIPTION_ID}
          aria-autocomplete="list"
          aria-haspopup="listbox"
          aria-expanded={isListed}
          aria-controls={LIST_ID}
          aria-activedescendant={isListed && selected >= 0 ? `${rowId}-${selected}` : undefined}
          value={inputVal}
          onChange={({ target }) => onChange(target.value)}
          onKeyDown={handleKeyDown}
        />
        <Button type="submit" variant="plain" round iconBefore="icon-search" aria-label={texts.aria.searchButton} />
        {isListed && (
          <div id={LIST_ID} className="searchbox-results" role="listbox" aria-label={texts.searchPlaceholder}>
            {items.map((item, index) => (
              <SearchLine
                key={`${item.context ?? ''} ${item.redirectUrl ?? ''} ${item.label}`}
                id={`${rowId}-${index}`}
                item={item}
                query={itemsFor}
                selected={index === selected}
                onClick={() => submit(item)}
                onHover={() => setSelected(index)}
              />
            ))}
          </div>
        )}
      </form>
    </search>
  );
});
