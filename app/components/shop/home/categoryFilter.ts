import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';

/** Tells which categories have all tags that the address asks for. */
export function useCategoryFilter() {
  const { tags } = useServices().router.globals.params;
  const active: string[] = tags ? [tags].flat() : [];
  return (category: ShopNavItem) => active.every((id) => category.tags?.some((tag) => tag.id === id));
}
