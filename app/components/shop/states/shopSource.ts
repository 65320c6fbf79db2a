import type { RawParams } from '@uirouter/react';
import type { Offer } from '../../../shared/records/offer';
import { toList } from '../../filters/filterOptions';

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
  return { ...page, ...params, tags: [...toList(params.tags), ...toList(tags)] };
}
