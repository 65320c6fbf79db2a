import { FontIcon } from '../../../shared/kit/Icon';
import { Highlighted } from '../box/Highlighted';
import type { SearchSuggestion } from '../box/TypeaheadPopup';
import { texts } from './texts';

interface SearchLineProps {
  id?: string;
  item: SearchSuggestion;
  /** Text to highlight. */
  query: string;
  selected: boolean;
  onClick: () => void;
  onHover: () => void;
}

/** List entry of a suggested term or page. */
export function SearchLine({ id, item, query, selected, onClick, onHover }: SearchLineProps) {
  const { context, isRedirect, label, redirectCategory, redirectIsExternal } = item;
  const caption = context ? { recipes: texts.inRecipes, content: texts.inContent }[context] : redirectCategory;
  return (
    <button
      type="button"
      id={id}
      role="option"
      tabIndex={-1}
      aria-selected={selected}
      className="search-line"
      data-redirect={isRedirect || undefined}
      // Keeps the focus in the search field.
      onMouseDown={(event) => event.preventDefault()}
      // Unlike `mouseenter`, this doesn't fire if the list opens under a stationary pointer.
      onMouseMove={onHover}
      onFocus={onHover}
      onClick={onClick}
    >
      <span>
        <Highlighted text={label} query={query} />
      </span>
      {caption && (
        <small>
          {caption}
          {redirectIsExternal && <FontIcon className="icon-external" />}
        </small>
      )}
    </button>
  );
}
