import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { toList } from '../../filters/filterOptions';

/** Returns a filter for categories that have all tags of the URL. */
export function useCategoryFilter() {
  const active = toList(useServices().router.globals.params.tags);
  return (category: ShopNavItem) => active.every((id) => category.tags?.some((tag) => tag.id === id));
}
