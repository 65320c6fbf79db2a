import { observer } from 'mobx-react-lite';
import { FontIcon } from '../../../shared/kit/Icon';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';
import { Highlighted } from './Highlighted';
import { TYPEAHEAD_LIST_ID } from './searchBox';
import './TypeaheadPopup.css';
import { texts } from './texts';

/** A suggested search term, or a page to open instead of a search. */
export interface SearchSuggestion {
  label: string;
  isRedirect?: boolean;
  isLastRedirect?: boolean;
  redirectCategory?: string;
  redirectIsExternal?: boolean;
  redirectUrl?: string;
  /** Searches for recipes or web site content instead of products. */
  context?: 'recipes' | 'content';
}

interface TypeaheadMatch {
  /** Element id of the row. */
  id: string;
  label: string;
  model: SearchSuggestion;
}

interface TypeaheadPopupProps {
  matches: readonly TypeaheadMatch[];
  isOpen: boolean;
  /** -1 if no row is active. */
  activeIndex: number;
  /** Text to highlight. */
  query: string;
  select: (index: number) => void;
  selectActive: (index: number) => void;
}

/** List of suggestions. The search field keeps the focus and handles the keys. */
export const TypeaheadPopup = observer(function TypeaheadPopup({
  matches,
  isOpen,
  activeIndex,
  query,
  select,
  selectActive,
}: TypeaheadPopupProps) {
  const { lang } = useServices();
  return (
    <>
      <LiveRegion assertive>
        {isOpen && lang.templateAsString(texts.aria.suggestionsAvailable, { count: matches.length })}
      </LiveRegion>
      <div
        id={TYPEAHEAD_LIST_ID}
        className="dropdown-menu typeahead-popup"
        role="listbox"
        aria-label={texts.aria.search}
        hidden={!isOpen}
      >
        {matches.map(({ id, label, model }, index) => (
          // biome-ignore lint/a11y/useKeyWithClickEvents: the search field handles the keys
          <div
            key={id}
            id={id}
            role="option"
            tabIndex={-1}
            aria-selected={index === activeIndex}
            className={model.isLastRedirect ? 'last-redirect' : undefined}
            title={[label, model.redirectCategory].filter(Boolean).join(' - ')}
            onMouseDown={(event) => event.preventDefault()}
            // Unlike `mouseenter`, this doesn't fire if the list opens under a stationary pointer.
            onMouseMove={() => selectActive(index)}
            onClick={() => select(index)}
          >
            <FontIcon className={model.isRedirect ? 'icon-chevron-right' : 'icon-search'} />
            <span>
              <Highlighted text={label} query={query} />
            </span>
            {model.redirectCategory && <small>{model.redirectCategory}</small>}
            {model.redirectIsExternal && <FontIcon className="icon-external" />}
            {model.context && <small>{lang.templateAsString(texts.searchInContext, { ...model })}</small>}
          </div>
        ))}
      </div>
    </>
  );
});
