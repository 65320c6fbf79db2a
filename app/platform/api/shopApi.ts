import type { Cart, InStoreList } from '../../shared/records/cart';
import type { Id, ListReply } from '../../shared/records/common';
import type { Order } from '../../shared/records/order';
import type { Category } from '../../shared/records/product';
import type { Store, TimeslotEntry } from '../../shared/records/store';
import type { AutocompleteResponse, SearchCategoryHit } from '../../shared/records/suggestions';
import type { Services } from '../../shell/services';
import type { Query } from '../http/path';

declare module '../../shell/services' {
  interface Services {
    storesApi: ReturnType<typeof storesApi>;
    cartApi: ReturnType<typeof cartApi>;
    defaultListApi: ReturnType<typeof defaultListApi>;
    autocompleteApi: ReturnType<typeof autocompleteApi>;
    timeslotsModule: ReturnType<typeof timeslotsModule>;
    categoriesApi: ReturnType<typeof categoriesApi>;
    ordersApi: ReturnType<typeof ordersApi>;
    wpMenusApi: ReturnType<typeof wpMenusApi>;
  }
}

const storesApi = ({ httpRequest }: Services) => ({
  getAll: (query?: Query) => httpRequest<ListReply<Store>>('GET', ['stores'], { query }),
});

export const cartApi = ({ httpRequest }: Services) => ({
  get: () => httpRequest<Cart>('GET', ['cart']),
  /** Only the changed items are sent. */
  update: (body: Partial<Cart>) => httpRequest<Cart>('PUT', ['cart'], { body }),
  remove: () => httpRequest<Cart>('DELETE', ['cart'], { body: {} }),
  /** What is wrong with the cart comes as the body of a failure. */
  validateCart: (body: object = {}) => httpRequest<unknown>('POST', ['cart', 'validate'], { body, timeout: 30_000 }),
});

/** The list that a shopper takes into the store. */
export const defaultListApi = ({ httpRequest }: Services) => {
  const path = ['user_lists', 'default'];
  return {
    get: () => httpRequest<InStoreList>('GET', path),
    update: (body: Partial<InStoreList>) => httpRequest<InStoreList>('PUT', path, { body }),
    remove: () => httpRequest<InStoreList>('DELETE', path, { body: {} }),
  };
};

const autocompleteApi = ({ httpRequest }: Services) => ({
  search: (term: string) =>
    httpRequest<AutocompleteResponse>('GET', ['autocomplete'], { query: { search_term: term } }),
});

interface TimeslotsReply extends ListReply<TimeslotEntry> {
  warehouse_location_id?: Id;
  warehouse_id?: Id;
}

export const timeslotsModule = ({ httpRequest }: Services) => ({
  getAll: (query?: Query) => httpRequest<TimeslotsReply>('GET', ['timeslots'], { query }),
  getAllCatering: (query?: Query) => httpRequest<TimeslotsReply>('GET', ['timeslots', 'catering'], { query }),
});

const categoriesApi = ({ httpRequest }: Services) => ({
  getAll: (query?: Query) => httpRequest<ListReply<Category>>('GET', ['categories'], { query }),
  search: (query?: Query) => httpRequest<ListReply<SearchCategoryHit>>('GET', ['categories', 'search'], { query }),
});

export interface OrdersReply extends ListReply<Order> {
  _meta?: { has_next_page: boolean; end_cursor: string };
}

/** Orders were placed online; purchases are the receipts of stores too. */
export const ordersApi = ({ httpRequest }: Services) => ({
  orders: {
    getAll: (query?: Query) => httpRequest<OrdersReply>('GET', ['orders'], { query }),
    get: (id: Id, query?: Query) => httpRequest<Order>('GET', ['orders', id], { query }),
    update: (id: Id, body: object) => httpRequest<Order>('PUT', ['orders', id], { body }),
    remove: (id: Id, body: object) => httpRequest<unknown>('DELETE', ['orders', id], { body, timeout: 20_000 }),
  },
  purchases: {
    getAll: (query?: Query) => httpRequest<ListReply<Order>>('GET', ['purchases'], { query }),
    get: (id: Id) => httpRequest<Order>('GET', ['purchases', id]),
  },
});

/** Menus that the retailer's web site gives to the storefront. */
const wpMenusApi = ({ config, http }: Services) => {
  const fetchMenu = async (path: string) =>
    (await http.fetchWithTimeout(`${config.dotComModule.url}/wp-json/kovra/${path}`)).json();
  return {
    fetchSyncedWpMenus: (): Promise<unknown> => fetchMenu('v2/menus'),
    fetchWpMenu: (name: string): Promise<unknown> => fetchMenu(`v1/menus/${encodeURIComponent(name)}`),
  };
};
