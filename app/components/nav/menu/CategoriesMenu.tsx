/*
 * Builds one flat list of navigation entries, in the order prepended links, featured dropdown,
 * categories, appended links, and renders it as a row. A hook measures how many entries fit, and
 * those from that index on are marked with `data-out`. The dropdown in front of them receives the
 * same menu data and loads its content on demand, with loading dots until it arrives.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentProps, type ReactNode, useEffect, useRef } from 'react';
import { useOnDemand } from '../../../shared/display/onDemand';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { LoadingDots } from '../../../shared/kit/Loading';
import { AddressLink } from '../../../shared/markup/AddressLink';
import { fetchOnAction } from '../../../shell/parts';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { UNFILTERED } from '../frame/pages';
import type { AllDepartmentsMenu } from './AllDepartmentsMenu';
import { isActiveDepartment, type MenuLink, selectCategoriesMenu } from './categoriesMenu';
import { NavDropdown } from './NavDropdown';
import { useFittingItems } from './useFittingItems';
import './CategoriesMenu.css';

/**
 * The component is imported above as a type only, so its code stays in a chunk of its own.
 * Repeated calls share the module that was loaded first.
 */
const loadAllDepartments = () => import('./AllDepartmentsMenu').then((code) => code.AllDepartmentsMenu);

/** The departments in one row. Those that have no room in it are reached through its first entry. */
export const CategoriesMenu = observer(function CategoriesMenu() {
  const services = useServices();
  const { config, eComLightService, getHistory, lang, utilService } = services;
  const { click } = useAnalyticsProps();
  const menu = selectCategoriesMenu(services);
  // The filtered list also goes to the dropdown of all departments, so both places offer the same
  // categories.
  const categories = menu.categories.filter(({ id }) => eComLightService.isNonEComLightCategory({ id }));
  const row = useRef<HTMLUListElement>(null);
  // A joined string compares by value, whereas a new array would differ on each render. Two
  // featured departments and the categories 12 and 40 give "2,12,40".
  const fitting = useFittingItems(row, [menu.featuredDepartments.length, ...categories.map(({ id }) => id)].join());
  useEffect(() => fetchOnAction(services, loadAllDepartments), [services]);
  const isPage = (href: string) =>
    getHistory().location && utilService.isLinkCurrentPageByUrl(window, href) ? CURRENT : LOOK;

  // An empty featured list yields `false`, which is filtered out at the end. Otherwise it would
  // take up a list item and shift the indexes that are compared with `fitting`.
  const items: ReactNode[] = [
    ...menu.prepend.map(({ href, text }, index) => (
      <AddressLink
        key={href}
        href={href}
        {...isPage(href)}
        {...click('nav category prepended link', 'click', String(index))}
      >
        {text}
      </AddressLink>
    )),
    menu.featuredDepartments.length > 0 && (
      <NavDropdown key="featured" id="featured-dropdown-toggle" triggerLinkText={lang.values.featuredMenuLabel}>
        <FeaturedDepartments links={menu.featuredDepartments} />
      </NavDropdown>
    ),
    ...categories.map(({ id, text }, index) => (
      <StateLink
        key={id}
        id={`nav-main-shop-category-${id}`}
        to="main.shop.category"
        params={{ category_id: id, ...UNFILTERED }}
        {...(isActiveDepartment(services, id) ? CURRENT : LOOK)}
        {...click('nav category link', 'click', String(index), id)}
      >
        {text}
      </StateLink>
    )),
    ...menu.append.map(({ href, text }, index) => (
      <AddressLink key={href} href={href} {...LOOK} {...click('nav category appended link', 'click', String(index))}>
        {text}
      </AddressLink>
    )),
  ].filter(Boolean);

  // With 8 items and room for 6, the items at index 6 and 7 get `data-out` and the first entry
  // doesn't. With room for 8, only the first entry gets it. `undefined` leaves the attribute out.
  return (
    <nav className="nav-categories" aria-label={lang.aria.storeDepartmentsNavigation}>
      <ul ref={row} className="nav-categories-row">
        <li hidden={!config.enableAllDepsInCategoryNavBar} data-out={fitting >= items.length || undefined}>
          <NavDropdown triggerLinkText={lang.values.allDepartmentsMenuLabel}>
            <AllDepartments menu={{ ...menu, categories }} />
          </NavDropdown>
        </li>
        {items.map((item, index) => (
          <li key={index} data-out={index >= fitting || undefined}>
            {item}
          </li>
        ))}
      </ul>
    </nav>
  );
});

/**
 * Appended links take this look even on their own page.
 */
const LOOK = { className: 'nav-department' };
const CURRENT = { className: 'nav-department active', 'aria-current': 'page' } as const;

function AllDepartments(props: ComponentProps<typeof AllDepartmentsMenu>) {
  const Menu = useOnDemand(loadAllDepartments);
  return Menu ? <Menu {...props} /> : <LoadingDots />;
}

/** The departments that the retailer has put together for the season. */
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
