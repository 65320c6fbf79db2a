/*
 * Turns the current URL and the filters offered by a list into dialog options, then opens one of
 * two dialogs. The faceted dialog is left to itself, while the other returns a selection that is
 * written to the URL here.
 */
import type { Listing } from '../../shell/config/builtin/catalog';
import type { Services } from '../../shell/services';
import { openFilterDialog } from './classic/openFilterDialog';
import { openFacetedFilterDialog } from './faceted/openFacetedFilterDialog';
import { defaultSort, type FilterModalOptions, sortOptionsFor, toList } from './filterOptions';

interface OfferedFilters {
  subset: Listing;
  isFaceted: boolean;
  showSort: boolean;
  tags: FilterModalOptions['tagOptions'];
  brands?: readonly string[];
}

/** Opens the filter dialog for the current list on phones. The dialog with facets reloads the list itself. */
export async function openFilters(services: Services, offered: OfferedFilters) {
  const { router } = services;
  const { subset, isFaceted, showSort, tags: tagOptions, brands = [] } = offered;
  const { tags, sort, brand_name } = router.globals.params;
  const options: FilterModalOptions = {
    content: 'Products',
    sortOptions: sortOptionsFor(services, subset),
    showSort,
    tagOptions,
    brandOptions: brands.map((brand) => ({ name: brand, value: brand })),
    sort: sort ?? defaultSort(services, subset),
    tags: toList(tags),
    brand: brand_name,
    // A reset also sorts search results like regular lists.
    defaultSort: defaultSort(services, subset === 'search' ? 'shop' : subset),
  };
  if (isFaceted) return openFacetedFilterDialog(services, options);
  // A dialog that rejects yields `undefined`, so the URL stays as it is.
  const chosen = await openFilterDialog(services, options).catch(() => undefined);
  // "." keeps the current state and the parameters not named here. `page: null` returns to the
  // first page, because a later one may not exist in the new list.
  if (chosen) await router.stateService.go('.', { ...chosen, page: null });
}
