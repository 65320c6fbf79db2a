/*
 * Turns each change in the filter bar into a navigation on the current page, so the URL holds the
 * selection and no filter state is kept here. Tags, sorting and brands all go through `enter`,
 * which also sets the page parameter because the old page number may not fit the new list.
 */
import { observer } from 'mobx-react-lite';
import { Select } from '../../../shared/kit/Select';
import { focusSelector } from '../../../shared/util/pageTools';
import type { Listing, PlacedTag } from '../../../shell/config/builtin/catalog';
import { useServices } from '../../../shell/services';
import { FiltersBarLayout } from '../FiltersBarLayout';
import { SortSelect } from '../SortSelect';
import { texts } from './texts';

interface FiltersProps {
  tags?: readonly PlacedTag[];
  showSort?: boolean;
  /**
   * The sort menu needs this as well as `showSort`; without it no menu appears.
   */
  subset?: Listing;
  brands?: readonly string[];
}

/**
 * Serves as the id of the select and as `toggledFilterId` in the URL, so the two must stay equal.
 */
const BRANDS_ID = 'brands-dropdown';

/**
 * Ignores case: "acme" and "ACME" compare as equal and keep the order they have in `brands`.
 */
const byName = (one: string, other: string) => one.toLowerCase().localeCompare(other.toLowerCase());

/** Filter bar with tags, brands and sorting, for lists without facets. */
export const Filters = observer(function Filters({ tags = [], showSort, subset, brands = [] }: FiltersProps) {
  const { analytics, router } = useServices();
  const { params, current } = router.globals;
  // Parameters that are not in `changed` keep their values, and `null` clears one. The returned
  // promise lets the sort menu wait for the page change before it moves the focus.
  const enter = (changed: object) => router.stateService.go(current, changed);

  // `brands` is copied before sorting because `sort` works in place and the prop is read-only.
  return (
    <FiltersBarLayout
      tags={tags}
      idPrefix=""
      clickName="name"
      applyTags={(filters) => enter({ ...filters, page: null })}
    >
      {showSort && subset && (
        <SortSelect
          subset={subset}
          onChange={(sort) => void enter({ sort, page: null }).then(() => focusSelector('a.skip-link'))}
        />
      )}
      {brands.length > 0 && (
        <div className="brands-dropdown">
          <Select
            id={BRANDS_ID}
            size="small"
            label={texts.aria.chooseBrand}
            hideLabel
            options={[
              { value: '', label: texts.allBrands },
              ...[...brands].sort(byName).map((brand) => ({ value: brand, label: brand })),
            ]}
            defaultValue={params.brand_name ?? ''}
            onClick={() => analytics.logEvent('brands dropdown', 'click')}
            onChange={({ target }) =>
              void enter({ brand_name: target.value || null, page: '1', toggledFilterId: BRANDS_ID })
            }
          />
        </div>
      )}
    </FiltersBarLayout>
  );
});
