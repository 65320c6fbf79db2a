import type { RawParams } from '@uirouter/react';
import type { PlacedTag } from '../../shell/config/builtin/catalogue';
import type { Id } from './common';
import type { Placement } from './placement';

/** One entry of the shop's navigation: what menus, breadcrumbs and the page's heading show of a page. */
export interface ShopNavItem {
  name: string;
  /** The page that the entry leads to. */
  state?: string;
  params?: RawParams;
  /** An address that it leads to instead. */
  link?: string;
  /** State and parameters as one text. */
  sref?: string;
  id?: Id;
  level?: number | null;
  /** The page can be sorted. */
  sort?: boolean;
  /** What the page can be filtered by. */
  tags?: PlacedTag[];
  brand_names?: string[];
  images?: { tile?: { medium?: string } | ''; header?: { medium?: string } | '' };
  children?: ShopNavItem[];
  /** The card of the saved recipes looks different. */
  tile?: 'saved-recipes';
  placement?: Placement;
  pageHeaderButton?: { label: string; onclick: () => unknown };
  pageHeaderLink?: { label: string; href?: string; sref?: string; target?: string; eventName?: string };
  hideWhenPreviewing?: boolean;
  hideWhenInEcomLight?: boolean;
}

/** Where a page of the shop stands. */
export interface ShopTree {
  current: ShopNavItem;
  /** From the top down. */
  parents: ShopNavItem[];
  children: ShopNavItem[];
  /** The entries beside the page, itself among them. */
  siblings?: ShopNavItem[];
  /** Shown before the children. */
  promoted?: ShopNavItem[];
}
