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

/** List entry of a suggested term or page. */
export function SearchLine({ id, item, selected, onClick, onHover }: SearchLineProps) {
  const { display, label, meta } = item;
  // Only uses the highlighted part of the server's HTML.
  const [, highlighted] = display.split(/<\/?(?:b|em|mark|strong)>/i);
  return (
    <button
      type="button"
      id={id}
      role="option"
      tabIndex={-1}
      aria-selected={selected}
      className="search-line"
      data-redirect={meta.isRedirect}
      // Keeps the focus in the search field.
      onMouseDown={(event) => event.preventDefault()}
      // Unlike `mouseenter`, this doesn't fire if the list opens under a stationary pointer.
      onMouseMove={onHover}
      onFocus={onHover}
      onClick={onClick}
    >
      <span>
        <Highlighted text={plainText(display)} query={plainText(highlighted)} />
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
