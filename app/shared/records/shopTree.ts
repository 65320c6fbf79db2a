import type { RawParams } from '@uirouter/react';
import type { PlacedTag } from '../../shell/config/builtin/catalog';
import type { Id } from './common';
import type { Placement } from './placement';

/** Entry of the shop navigation, used by menus, breadcrumbs and headings. */
export interface ShopNavItem {
  name: string;
  /** Target state. */
  state?: string;
  params?: RawParams;
  /** Target URL instead of a state. */
  link?: string;
  /** State and parameters as a unique string. */
  sref?: string;
  id?: Id;
  level?: number | null;
  /** True if the page can be sorted. */
  sort?: boolean;
  /** Available filters. */
  tags?: PlacedTag[];
  brand_names?: string[];
  images?: { tile?: { medium?: string } | ''; header?: { medium?: string } | '' };
  children?: ShopNavItem[];
  /** Marks the card of the saved recipes, which has another design. */
  tile?: 'saved-recipes';
  placement?: Placement;
  pageHeaderButton?: { label: string; onclick: () => unknown };
  pageHeaderLink?: { label: string; href?: string; sref?: string; target?: string; eventName?: string };
  hideWhenPreviewing?: boolean;
  hideWhenInEcomLight?: boolean;
}

/** Position of a page in the shop navigation. */
export interface ShopTree {
  current: ShopNavItem;
  /** Ancestors from the top level down. */
  parents: ShopNavItem[];
  children: ShopNavItem[];
  /** Siblings, including the page itself. */
  siblings?: ShopNavItem[];
  /** Listed before the children. */
  promoted?: ShopNavItem[];
}
