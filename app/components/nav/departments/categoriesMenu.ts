/*
 * Turns the catalog's departments and the configured links into plain menu entries, and tells
 * which department the current page belongs to. Both functions read everything from the services
 * passed to them and keep no state.
 */
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { getCurrentState } from '../frame/pages';

export interface MenuLink {
  href: string;
  text: string;
  /**
   * Configured links can do without it. Entries made from the catalog have one.
   */
  id?: string;
}

/** What the departments' menu lists; the configured links stand before and behind the departments. */
export function selectCategoriesMenu({ catalogCategoriesService, config }: Services) {
  const { prependedLinks: prepend, appendedLinks: append } = config.categoriesMenuAdditionalLinks;
  // With the dropdown switched off, the list is empty rather than missing, so callers can map it
  // and check its length.
  const featured = config.enableFeaturedDropdownMenu ? catalogCategoriesService.selectFeaturedDepartments() : [];
  return {
    featuredDepartments: featured.map(
      ({ id, name }): MenuLink => ({ href: `/shop/featured/${id}`, text: name, id: String(id) }),
    ),
    categories: catalogCategoriesService
      .selectRootCategories()
      .map(({ href, id, name }): Required<MenuLink> => ({ href, text: name, id })),
    prepend,
    append,
  };
}

/** Whether the page shows the department or something in it. */
export function isActiveDepartment(services: Services, id: Id) {
  const { catalogCategoriesService, router } = services;
  if (!getCurrentState(services) || !router.stateService.includes('main.shop.categories')) return false;
  const current: Id | undefined = router.globals.params.category_id;
  if (!current) return false;
  // The current category may be the department itself or lie below it. If 510 belongs to
  // department 502, a page with `category_id` 510 makes 502 active.
  return sameId(id, current) || sameId(id, catalogCategoriesService.categoryFromId(current)?.department?.id);
}
