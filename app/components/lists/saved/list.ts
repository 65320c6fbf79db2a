import { makeAutoObservable } from 'mobx';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { SavedList } from '../../../shared/records/savedList';
import type { Services } from '../../../shell/services';
import type { CategorizedProducts } from '../../cart/core/listFacts';
import type { TransferData } from '../../context/compare/compareCartService';
import type { TransferNotice } from '../../context/compare/TransferUnavailableWindow';

/** The shopper's saved lists. */
export class SavedLists {
  lists: SavedList[] = [];

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  async refresh(): Promise<SavedList[]> {
    return this.lists;
  }

  loadListToCart(items: CartItem[]): Promise<void> {
    return this.services.cartService.loadListToCart(items);
  }
}

/** A copy of the in-store list for the way to a store without a connection. */
export class ShoppingListCache {
  /** Told of every list that the server has sent. */
  async setCache(_copy: { cart: ShoppingList; categorizedProductsAndCategories: CategorizedProducts }) {}
}

/** Moves goods between the cart and the in-store list when the shopper changes between them. */
export class CartListTransferService {
  async initializeTransfer(_transfer: { initialContext: string; updatedContext: string; transferData: TransferData }) {}
}

/** For changes to a way of shopping that the cart can't follow. */
export class CartListTransferModalService {
  constructor(private readonly services: Services) {}

  /** Rejects when the shopper doesn't go on. */
  open(notice: TransferNotice): Promise<void> {
    return this.services.modals.open(
      () => import('../../context/compare/TransferUnavailableWindow').then((code) => code.TransferUnavailableWindow),
      notice,
    ).result;
  }
}
