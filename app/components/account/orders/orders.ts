import { makeAutoObservable } from 'mobx';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import type { Query } from '../../../platform/http/path';
import { setSessionItem, takeSessionItem } from '../../../platform/storage/legacyStorage';
import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Order, OrderItem, OrderListItem, PurchaseListItem } from '../../../shared/records/order';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import * as api from './ordersApi';

const LATEST_COUNT = 3;

/** `sessionStorage` key of the edited order. */
const STASH_KEY = 'kovra-order-edit';

/** A page of the order history. One list is empty if its request has failed. */
interface HistoryPage {
  orders: readonly OrderListItem[];
  purchases: readonly PurchaseListItem[];
  /** Cursor of the next page, if any. */
  nextCursor?: string;
}

/** Unsaved changes of an order while its editor is not mounted: while the shopper adds items, or during a reload. */
export interface OrderEditStash {
  order: Order;
  /** The last known lines of the server. */
  placed: readonly OrderItem[];
  modifyOrderItems: readonly OrderItem[];
  hasNewCoupon?: boolean;
  appendedItems?: readonly CartItem[];
}

/** Fetches and changes the shopper's orders. */
export class Orders {
  /** Cursor of the last opened history page. */
  cursor = '';
  orderPaginationStack: readonly string[] = [];
  orderEditItemStash: OrderEditStash | undefined = takeSessionItem(STASH_KEY);

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    window.addEventListener('pagehide', ({ persisted }) => {
      // A page in the back/forward cache keeps its state.
      if (this.orderEditItemStash && !persisted) this.storeStash(this.orderEditItemStash);
    });
  }

  /** Stores the changes for a reload. The order itself is fetched again. */
  storeStash({ order: { id }, ...changes }: OrderEditStash) {
    setSessionItem(STASH_KEY, { ...changes, order: { id } });
  }

  async fetchLatest() {
    return (await api.fetchOrders(this.services, { limit: LATEST_COUNT })).items;
  }

  fetchAll() {
    return api.fetchOrders(this.services, {});
  }

  /** Shows an error if a request fails. Rejects only if both do. */
  async fetchHistory(query: Query): Promise<HistoryPage> {
    const [orders, purchases] = await Promise.allSettled([
      api.fetchOrders(this.services, query),
      api.fetchPurchases(this.services, query),
    ]);
    const failed = [orders, purchases].find((result) => result.status === 'rejected');
    if (failed) this.services.errorInspector.showError(failed.reason);
    if (orders.status === 'rejected' && purchases.status === 'rejected') throw orders.reason;
    const { items = [], _meta } = orders.status === 'fulfilled' ? orders.value : {};
    return {
      orders: items,
      purchases: purchases.status === 'fulfilled' ? purchases.value.items : [],
      nextCursor: _meta?.has_next_page ? _meta.end_cursor : undefined,
    };
  }

  /** Updates the cursors of the previous pages. An empty cursor is the first page. */
  trackPage(cursor: string) {
    const index = this.orderPaginationStack.indexOf(cursor);
    if (!cursor) this.orderPaginationStack = [];
    else if (index >= 0) this.orderPaginationStack = this.orderPaginationStack.slice(0, index);
    else if (cursor !== this.cursor) this.orderPaginationStack = [...this.orderPaginationStack, this.cursor];
    this.cursor = cursor;
  }

  fetch(id: Id, quiet = false) {
    return api.fetchOne(this.services, id, quiet);
  }

  place(params: object) {
    return api.place(this.services, params);
  }

  async fetchPurchases(query: Query) {
    return (await api.fetchPurchases(this.services, query)).items;
  }

  fetchPurchase(id: Id) {
    return api.fetchPurchase(this.services, id);
  }

  cancel(order: Order) {
    return api.cancel(this.services, order);
  }

  /** The next charge uses the new card. */
  replaceCard(id: Id, auth_capture: object) {
    return api.update(this.services, id, { payment_type: 'auth_capture', auth_capture });
  }

  fetchToEdit(id: Id) {
    return api.fetchToEdit(this.services, id);
  }

  calculate(id: Id, lines: api.EditedLines) {
    return api.calculate(this.services, id, lines);
  }

  modify(id: Id, lines: api.EditedLines) {
    return api.modify(this.services, id, lines);
  }

  fetchAddOnPrice(id: Id, productId: Id, quantity: number) {
    return api.fetchAddOnPrice(this.services, id, productId, quantity);
  }

  /** Resolves to true if the store has received the request. */
  requestAddOn(order: Order, request: api.AddOnRequest) {
    const countIn = ({ additional_order_items = [] }: Order) =>
      additional_order_items.filter(({ store_product }) => sameId(store_product?.id, request.store_product.id)).length;
    const isReceived = async () => countIn(await this.fetch(order.id, true)) > countIn(order);
    return succeeds(recoverLostResponse<unknown>(api.requestAddOn(this.services, order.id, request), isReceived));
  }
}
