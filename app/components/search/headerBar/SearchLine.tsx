import { FontIcon } from '../../../shared/kit/Icon';
import { plainText } from '../../../shared/markup/plainText';
import { Highlighted } from '../box/Highlighted';
import type { SearchSuggestion } from './suggestions';

interface SearchLineProps {
  id?: string;
  item: SearchSuggestion;
  selected: boolean;
  onClick: () => void;
  onHover: () => void;
}

/** A page that the search leads to, or a term. */
export function SearchLine({ id, item, selected, onClick, onHover }: SearchLineProps) {
  const { display, label, meta } = item;
  // Of the server's markup only the mark counts.
  const [, marked] = display.split(/<\/?(?:b|em|mark|strong)>/i);
  return (
    <button
      type="button"
      id={id}
      role="option"
      tabIndex={-1}
      aria-selected={selected}
      className="search-line"
      data-redirect={meta.isRedirect}
      // The field keeps the focus.
      onMouseDown={(event) => event.preventDefault()}
      // Not when the list comes up under a mouse that rests.
      onMouseMove={onHover}
      onFocus={onHover}
      onClick={onClick}
    >
      <span>
        <Highlighted text={plainText(display)} query={plainText(marked)} />
      </span>
      {label && (
        <small>
          {label.text}
          {meta.isExternalRedirect && <FontIcon className="icon-external" />}
        </small>
      )}
    </button>
  );
}
