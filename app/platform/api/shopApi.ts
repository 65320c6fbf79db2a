import type { Cart, InStoreList } from '../../shared/records/cart';
import type { Id, ListReply } from '../../shared/records/common';
import type { Category } from '../../shared/records/product';
import type { Store, TimeslotEntry } from '../../shared/records/store';
import type { AutocompleteResponse, SearchCategoryHit } from '../../shared/records/suggestions';
import type { Services } from '../../shell/services';
import type { Query } from '../http/path';

export function storesApi({ httpRequest }: Services) {
  return {
    getAll: (query?: Query) => httpRequest<ListReply<Store>>('GET', ['stores'], { query }),
  };
}

export function cartApi({ httpRequest }: Services) {
  return {
    get: () => httpRequest<Cart>('GET', ['cart']),
    /** Only the changed items are sent. */
    update: (body: Partial<Cart>) => httpRequest<Cart>('PUT', ['cart'], { body }),
    remove: () => httpRequest<Cart>('DELETE', ['cart'], { body: {} }),
    /** What is wrong with the cart comes as the body of a failure. */
    validateCart: (body: object = {}) => httpRequest<unknown>('POST', ['cart', 'validate'], { body, timeout: 30_000 }),
  };
}

/** The list that a shopper takes into the store. */
export function defaultListApi({ httpRequest }: Services) {
  const path = ['user_lists', 'default'];
  return {
    get: () => httpRequest<InStoreList>('GET', path),
    update: (body: Partial<InStoreList>) => httpRequest<InStoreList>('PUT', path, { body }),
    remove: () => httpRequest<InStoreList>('DELETE', path, { body: {} }),
  };
}

export function autocompleteApi({ httpRequest }: Services) {
  return {
    search: (term: string) =>
      httpRequest<AutocompleteResponse>('GET', ['autocomplete'], { query: { search_term: term } }),
  };
}

interface TimeslotsReply extends ListReply<TimeslotEntry> {
  warehouse_location_id?: Id;
  warehouse_id?: Id;
}

export function timeslotsModule({ httpRequest }: Services) {
  return {
    getAll: (query?: Query) => httpRequest<TimeslotsReply>('GET', ['timeslots'], { query }),
    getAllCatering: (query?: Query) => httpRequest<TimeslotsReply>('GET', ['timeslots', 'catering'], { query }),
  };
}

export function categoriesApi({ httpRequest }: Services) {
  return {
    getAll: (query?: Query) => httpRequest<ListReply<Category>>('GET', ['categories'], { query }),
    search: (query?: Query) => httpRequest<ListReply<SearchCategoryHit>>('GET', ['categories', 'search'], { query }),
  };
}

/** Menus that the retailer's web site gives to the storefront. */
export function wpMenusApi({ config, http }: Services) {
  const fetchMenu = async (path: string) =>
    (await http.fetchWithTimeout(`${config.dotComModule.url}/wp-json/kovra/${path}`)).json();
  return {
    fetchSyncedWpMenus: (): Promise<unknown> => fetchMenu('v2/menus'),
    fetchWpMenu: (name: string): Promise<unknown> => fetchMenu(`v1/menus/${encodeURIComponent(name)}`),
  };
}
