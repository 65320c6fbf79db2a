import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import type { MobileBarState } from './mobileBarState';
import { texts } from './texts';

/** Opens and closes the search on phones. */
export const SearchToggle = observer(function SearchToggle({ bar }: { bar: MobileBarState }) {
  return (
    <Button
      variant="plain"
      round
      iconBefore="icon-search"
      aria-label={texts.aria.search}
      aria-controls="mobile-search-bar"
      aria-expanded={bar.showSearchBar && !bar.hideSearch}
      // Otherwise the field would lose the focus, which ends the search, and the click would start it again.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => bar.focusSearch()}
    />
  );
});
