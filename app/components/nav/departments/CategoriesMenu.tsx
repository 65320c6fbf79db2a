/*
 * Builds the departments bar from the configured links, the featured departments and the root
 * categories. All of them are rendered as items of one row, `useFittingItems` measures that row,
 * and the items beyond the resulting count are marked with `data-out`. The same menu data goes to
 * the "All Departments" dropdown, which therefore also lists what the bar leaves out.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { SafeLink } from '../../../shared/markup/SafeLink';
import { LoadingFallback, lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { RESET_FILTERS } from '../frame/pages';
import { isActiveDepartment, type MenuLink, selectCategoriesMenu } from './departmentLinks';
import { NavDropdown } from './NavDropdown';
import { useFittingItems } from './useFittingItems';
import './CategoriesMenu.css';
import { texts } from './texts';

/**
 * `NavDropdown` renders its children only while it is open, so this code isn't needed before the
 * first opening.
 */
const AllDepartments = lazyComponent(
  () => loadActionsQuietly().then((code) => code.AllDepartmentsMenu),
  LoadingFallback,
);

/** The departments in one row. The "All Departments" menu contains those that don't fit. */
export const CategoriesMenu = observer(function CategoriesMenu() {
  const services = useServices();
  const { config, eComLightService, getHistory, utilService } = services;
  const { click } = useAnalyticsProps();
  const menu = selectCategoriesMenu(services);
  // The filtered list is used for the row and also replaces `menu.categories` in the dropdown, so
  // that both agree.
  const categories = menu.categories.filter(({ id }) => eComLightService.isNonEComLightCategory({ id }));
  const row = useRef<HTMLUListElement>(null);
  // The string changes with the number of featured departments or the category ids, which makes
  // the hook measure again. Two featured departments and the categories 502 and 510 give
  // "2,502,510".
  const visibleCount = useFittingItems(
    row,
    [menu.featuredDepartments.length, ...categories.map(({ id }) => id)].join(),
  );
  // Configured links are compared by URL, whereas categories use `isActiveDepartment`, which also
  // recognizes pages deeper in a department.
  const getLinkProps = (href: string) =>
    getHistory().location && utilService.isLinkCurrentPageByUrl(href) ? CURRENT_LINK_PROPS : LINK_PROPS;

  // The order here is the order in the row. Without featured departments the second entry is
  // `false` and has to be filtered out, or it would take up an empty list item and shift the
  // indexes that are compared with `visibleCount`.
  const items: ReactNode[] = [
    ...menu.prepend.map(({ href, text }, index) => (
      <SafeLink
        key={href}
        href={href}
        {...getLinkProps(href)}
        {...click('nav category prepended link', 'click', String(index))}
      >
        {text}
      </SafeLink>
    )),
    menu.featuredDepartments.length > 0 && (
      <NavDropdown key="featured" id="featured-dropdown-toggle" triggerLinkText={texts.featuredMenuLabel}>
        <FeaturedDepartments links={menu.featuredDepartments} />
      </NavDropdown>
    ),
    ...categories.map(({ id, text }, index) => (
      <StateLink
        key={id}
        id={`nav-main-shop-category-${id}`}
        to="main.shop.category"
        params={{ category_id: id, ...RESET_FILTERS }}
        {...(isActiveDepartment(services, id) ? CURRENT_LINK_PROPS : LINK_PROPS)}
        {...click('nav category link', 'click', String(index), id)}
      >
        {text}
      </StateLink>
    )),
    ...menu.append.map(({ href, text }, index) => (
      <SafeLink key={href} href={href} {...LINK_PROPS} {...click('nav category appended link', 'click', String(index))}>
        {text}
      </SafeLink>
    )),
  ].filter(Boolean);

  // The dropdown has to stay the first child of the row, because `countFitting` takes the first
  // width as that of the menu. If everything fits, the count is infinite and only the dropdown is
  // marked; with a count of 2, the items from index 2 on are. `|| undefined` removes the
  // attribute, as React would write `false` out as "false".
  return (
    <nav className="nav-categories" aria-label={texts.aria.storeDepartmentsNavigation}>
      <ul ref={row} className="nav-categories-row">
        <li hidden={!config.enableAllDepsInCategoryNavBar} data-out={visibleCount >= items.length || undefined}>
          <NavDropdown triggerLinkText={texts.allDepartmentsMenuLabel}>
            <AllDepartments menu={{ ...menu, categories }} />
          </NavDropdown>
        </li>
        {items.map((item, index) => (
          <li key={index} data-out={index >= visibleCount || undefined}>
            {item}
          </li>
        ))}
      </ul>
    </nav>
  );
});

const LINK_PROPS = { className: 'nav-department' };
const CURRENT_LINK_PROPS = { className: 'nav-department active', 'aria-current': 'page' } as const;

/**
 * These links lead to a state of their own, so they aren't marked as the current page.
 */
function FeaturedDepartments({ links }: { links: MenuLink[] }) {
  const { click } = useAnalyticsProps();
  return (
    <ul>
      {links.map(({ id, text }, index) => (
        <li key={id}>
          <StateLink
            to="main.shop.departments"
            params={{ category_id: id }}
            {...click('nav category featured department', 'click', String(index))}
          >
            {text}
          </StateLink>
        </li>
      ))}
    </ul>
  );
}
