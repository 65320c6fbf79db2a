import { observer } from 'mobx-react-lite';
import { type FocusEvent, type FormEvent, type KeyboardEvent, useEffect, useId, useRef, useState } from 'react';
import { useCloseOnBack, useCloseOnOutsideClick } from '../../../shared/hooks/closing';
import { useIsMobile } from '../../../shared/hooks/shopState';
import type { IconClass } from '../../../shared/kit/Icon';
import { lazyComponent, loadOnce } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { InputAdornmentSearch, InputGroupSearch } from './inputs';
import { useSearchboxColors } from './searchboxColors';
import type { SearchSuggestion } from './suggestions';
import './Searchbox.css';
import { texts } from './texts';

/** A submitted search. */
export interface SearchSubmission {
  value: string;
  source: 'autocomplete' | 'navigation';
  /** `undefined` for entered text. */
  autocompleteItem?: SearchSuggestion;
}

export interface SearchboxProps {
  items: readonly SearchSuggestion[];
  /** The text that `items` belong to. They are kept while the next request is pending. */
  itemsFor: string;
  inputVal: string;
  onChange: (text: string) => void;
  onSubmit: (submission: SearchSubmission) => void;
  onFocus?: (event: FocusEvent) => void;
  onBlur?: (event: FocusEvent) => void;
  /** Focuses the field when it becomes true, and blurs it when it becomes false. */
  focused?: boolean;
  placeholder?: string;
  fullWidth?: boolean;
  size?: 'small' | 'regular' | 'large';
  icon?: IconClass;
  /** Shows the icon inside the field instead of on a separate button. */
  iconInset?: boolean;
  iconPosition?: 'left' | 'right';
  /** Size of the arrow above the list, in pixels. */
  arrowSize?: number;
  ariaButtonLabel?: string;
  ariaInputLabel?: string;
}

/** Lazy-loaded with the first suggestions. */
export const loadSuggestionCode = loadOnce(() => import('./suggestions'));

const SearchLine = lazyComponent(() => loadSuggestionCode().then((code) => code.SearchLine));

const LIST_ID = 'search-results';
const DESCRIPTION_ID = 'search-nav-input-screen-reader-description';

/** Search field with a list of suggestions, which the parent provides. */
export const Searchbox = observer(function Searchbox(props: SearchboxProps) {
  const { items, itemsFor, inputVal, onChange, onSubmit, onFocus, onBlur, focused = false, placeholder } = props;
  const { icon = 'icon-search', iconInset = false, iconPosition = 'right', size = 'small', arrowSize = 12 } = props;
  const { ariaButtonLabel = 'search button', ariaInputLabel = 'search input' } = props;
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
    return () => input?.blur();
  }, [focused]);
  useCloseOnOutsideClick(isListed, setOpen, form);
  useCloseOnBack(isListed, setOpen);

  function submit(chosen = items[selected]) {
    const [first] = items;
    const opensRedirect = config.searchNavEnableFirstRedirectOnEnter && itemsFor === inputVal && first?.meta.isRedirect;
    const item = chosen ?? (opensRedirect ? first : undefined);
    const value = item ? item.label?.url || item.key : inputVal.trim();
    setSelected(-1);
    setOpen(false);
    if (!value) return;
    // Closes the on-screen keyboard, which covers the results.
    field.current?.blur();
    onSubmit({ value, source: chosen ? 'autocomplete' : 'navigation', ...(item && { autocompleteItem: item }) });
  }

  function handleKeyDown(event: KeyboardEvent) {
    if (event.key === 'Escape') setOpen(false);
    if (event.key !== 'ArrowDown' && event.key !== 'ArrowUp') return;
    event.preventDefault();
    if (!items.length) return;
    setOpen(true);
    const next = event.key === 'ArrowDown' ? selected + 1 : Math.max(selected, 0) - 1;
    setSelected((next + items.length) % items.length);
  }

  const Input = iconInset ? InputAdornmentSearch : InputGroupSearch;
  return (
    <search
      className="search-nav searchbox"
      data-size={size}
      data-full-width={props.fullWidth || undefined}
      style={isMobile ? colors : undefined}
    >
      <form
        ref={form}
        onSubmit={(event: FormEvent) => {
          event.preventDefault();
          submit();
        }}
        onFocus={(event) => {
          if (event.currentTarget.contains(event.relatedTarget)) return;
          setHasFocus(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          if (event.currentTarget.contains(event.relatedTarget)) return;
          setHasFocus(false);
          onBlur?.(event);
        }}
      >
        <span id={DESCRIPTION_ID} className="visually-hidden" aria-hidden={!hasFocus}>
          {isMobile ? texts.searchScreenReaderDescriptionMobile : texts.searchScreenReaderDescriptionDesktop}
        </span>
        <Input
          ref={field}
          icon={icon}
          iconPosition={iconPosition}
          buttonLabel={ariaButtonLabel}
          id="search-nav-input"
          placeholder={placeholder}
          aria-label={ariaInputLabel}
          aria-describedby={DESCRIPTION_ID}
          aria-expanded={isListed}
          aria-controls={LIST_ID}
          aria-owns={isListed ? LIST_ID : undefined}
          aria-activedescendant={isListed && selected >= 0 ? `${rowId}-${selected}` : undefined}
          value={inputVal}
          onChange={({ target }) => onChange(target.value)}
          onKeyDown={handleKeyDown}
        />
        {isListed && (
          <div
            id={LIST_ID}
            className="searchbox-results"
            role="listbox"
            aria-label={ariaInputLabel}
            style={{ '--arrow-size': `${arrowSize}px` } as object}
          >
            {items.map((item, index) => (
              <SearchLine
                key={item.meta.context ? `${item.meta.context}.${item.key}` : item.key}
                id={`${rowId}-${index}`}
                item={item}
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
