/*
 * Chooses the filter controls of a list: a faceted or classic bar, or a button that opens a
 * dialog. Both components derive their options from the same hook, so they agree on tags, brands
 * and sorting.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { Filters } from '../../filters/classic/Filters';
import { FacetedFiltersBar } from '../../filters/faceted/FacetedFiltersBar';
import { openFilters } from '../../filters/openFilters';
import type { ShopSource } from '../states/shopSource';
import { texts } from './texts';
import { getListing } from './useShopList';

interface FiltersProps {
  src: ShopSource;
  current: ShopNavItem;
}

/** Returns the available filters and sorting of the list. */
function useListFilters({ src, current }: FiltersProps) {
  const { tagsService } = useServices();
  // Sorting needs both sort options and an endpoint, since a page without an endpoint has no list
  // to sort.
  return {
    subset: getListing(src),
    showSort: Boolean(current.sort && src.endpoint),
    tags: tagsService.filterDynamicTags(current.tags),
    brands: current.brand_names,
    isFaceted: tagsService.useFacetedFilters(),
  };
}

/** Filter bar above the list. */
export const FilterBar = observer(function FilterBar(props: FiltersProps) {
  const { tagsService } = useServices();
  // `isFaceted` is taken out because the rest is spread into `Filters` as props.
  const { isFaceted, ...filters } = useListFilters(props);
  const { showSort, subset, tags } = filters;
  const facetedTags = tagsService.filterDynamicTags(tagsService.filterBarTags);
  if (tagsService.hideFilters()) return null;
  // The faceted bar takes its tags from the service, not from the entry. If it would have neither
  // tags nor sorting, the entry's own tags can still bring up the classic bar.
  if (isFaceted && (facetedTags.length || showSort))
    return <FacetedFiltersBar tags={facetedTags} showSort={showSort} subset={subset} />;
  return tags?.length || showSort ? <Filters {...filters} /> : null;
});

/** Button that opens the filter dialog on phones. */
export const FilterButton = observer(function FilterButton(props: FiltersProps) {
  const services = useServices();
  const filters = useListFilters(props);
  // Sorting alone doesn't bring up the button, unlike the bar.
  if (!filters.tags?.length) return null;
  return (
    <Button
      variant="outline"
      round
      iconBefore="icon-filter"
      aria-label={texts.filter}
      onClick={() => void openFilters(services, filters)}
    />
  );
});
