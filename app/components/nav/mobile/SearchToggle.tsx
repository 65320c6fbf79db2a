import { observer } from 'mobx-react-lite';
import { SearchButton } from '../buttons/headerButtons';
import type { MobileBarState } from './mobileBarState';

/** Begins the phone's search, and ends it. */
export const SearchToggle = observer(function SearchToggle({ bar }: { bar: MobileBarState }) {
  return (
    <SearchButton
      aria-controls="mobile-search-bar"
      aria-expanded={bar.showSearchBar && !bar.hideSearch}
      // Else the field would lose the focus, and the press begin another search.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => bar.focusSearch()}
    />
  );
});
