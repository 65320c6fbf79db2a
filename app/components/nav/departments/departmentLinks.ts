import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { getCurrentState } from '../frame/pages';

export interface MenuLink {
  href: string;
  text: string;
  id?: string;
}

/** Returns the entries of the departments menu. Configured links are shown before and after the departments. */
export function selectCategoriesMenu({ catalogCategoriesService, config }: Services) {
  const { prependedLinks: prepend, appendedLinks: append } = config.categoriesMenuAdditionalLinks;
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

/** True if the page shows the department or one of its categories. */
export function isActiveDepartment(services: Services, id: Id) {
  const { catalogCategoriesService, router } = services;
  if (!getCurrentState(services) || !router.stateService.includes('main.shop.categories')) return false;
  const current: Id | undefined = router.globals.params.category_id;
  if (!current) return false;
  return sameId(id, current) || sameId(id, catalogCategoriesService.categoryFromId(current)?.department?.id);
}
