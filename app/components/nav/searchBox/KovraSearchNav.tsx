import { observer } from 'mobx-react-lite';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';

export interface KovraSearchNavProps {
  /** What the field starts with; it follows its changes. */
  searchTerm?: string;
  /** The phone's bar is in search mode. */
  isSearching?: boolean;
  /** On phones the field takes the focus whenever this turns true. */
  focusSearchBar?: boolean;
  /** The field takes the focus when this is true at first. */
  focusInitially?: boolean;
  /** Asks the phone's bar to begin or end its search mode. */
  setSearchingTo?: (newValue: boolean) => void;
  /** For pages that add to an order: products alone, and the search button on phones too. */
  liteMode?: boolean;
}

/** The box that searches the shop. */
export const KovraSearchNav = observer(function KovraSearchNav({ searchTerm }: KovraSearchNavProps) {
  const { lang, router } = useServices();
  return (
    <search>
      <form
        onSubmit={(event) => {
          event.preventDefault();
          const term = new FormData(event.currentTarget).get('search');
          if (term) router.stateService.go('main.search', { search_term: term });
        }}
      >
        <TextField
          key={searchTerm}
          id="search-nav-input"
          name="search"
          type="search"
          label={lang.values.searchPlaceholder}
          hideLabel
          placeholder={lang.values.searchPlaceholder}
          defaultValue={searchTerm}
        />
      </form>
    </search>
  );
});
