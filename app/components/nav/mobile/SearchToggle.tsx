import { observer } from 'mobx-react-lite';
import { SearchButton } from '../buttons/headerButtons';
import type { MobileBarState } from './mobileBarState';

/** Opens and closes the search on phones. */
export const SearchToggle = observer(function SearchToggle({ bar }: { bar: MobileBarState }) {
  return (
    <SearchButton
      aria-controls="mobile-search-bar"
      aria-expanded={bar.showSearchBar && !bar.hideSearch}
      // Otherwise the field would lose the focus, which ends the search, and the click would start it again.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => bar.focusSearch()}
    />
  );
});
