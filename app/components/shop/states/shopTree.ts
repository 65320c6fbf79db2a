import type { RawParams } from '@uirouter/react';
import type { Id } from '../../../shared/records/common';
import type { Offer } from '../../../shared/records/offer';
import type { Placement } from '../../../shared/records/placement';
import { listOf } from '../../filters/filterOptions';
import type { PlacedTag } from '../../filters/tags/tagsService';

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

/** What an offer page tells analytics of its list. */
export interface ShownOffers {
  offers: Offer[];
  offerPageMeta: object;
  offerOrigin: null;
}

/** The server's list that a page shows. */
export interface ShopSource {
  /** Path of the list, part by part. Without one, the page shows the entries below it. */
  endpoint?: string[];
  /** Lie over the page's own parameters: tags go before its tags, null takes a parameter out. */
  params?: RawParams;
  /** Told of every page of the list that has arrived. */
  callback?: (shown: ShownOffers) => void;
}

/** What the list of a page is asked for, and the facets that can narrow it. */
export function listParams({ params = {} }: ShopSource = {}, { tags, ...page }: RawParams): RawParams {
  return { ...page, ...params, tags: [...listOf(params.tags), ...listOf(tags)] };
}
