import { makeAutoObservable } from 'mobx';
import { readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { CartItem } from '../../../shared/records/cart';
import type { Services } from '../../../shell/services';
import type { TransferData } from '../../context/compare/compareCartService';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';

interface Transfer {
  initialContext: string;
  updatedContext: string;
  transferData: TransferData;
}

const noop = () => {};

/** Transfers items when the shopper switches between cart and in-store list. */
export class CartListTransferService implements Transfer {
  initialContext = '';
  updatedContext = '';
  transferData: TransferData = { numCustom: 0, numTotal: 0, numTransferable: 0, transferableProducts: [] };
  transferStatus = { inProgress: false };
  completeContextSwitch = noop;
  cancelContextSwitch = noop;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { completeContextSwitch: false, cancelContextSwitch: false }, { deep: false });
  }

  /** Resolves if the shopper continues in `CartListTransfer`, rejects if he cancels. */
  initializeTransfer(transfer: Transfer): Promise<void> {
    Object.assign(this, transfer, { transferStatus: { inProgress: false } });
    return new Promise((resolve, reject) => {
      this.completeContextSwitch = () => {
        this.transferStatus = { inProgress: true };
        resolve();
      };
      this.cancelContextSwitch = () => reject(new Error('The shopper has cancelled the transfer'));
    });
  }

  /**
   * Adds the items to the new list before removing them from the old one, so that a failed transfer can be repeated.
   */
  async transferItems(nextState?: string) {
    const { cartStoreService: cart, errorModalService, router, userListStoreService: list } = this.services;
    const [from, to] = this.updatedContext === 'instore' ? [cart, list] : [list, cart];
    this.transferStatus = { inProgress: true };
    // The cart may hold a placed order that another device edits. Its items must not change.
    if (!cart.fields) await cart.getShoppingList(true).catch(noop);
    const [isRegularCart] = await Promise.all([
      verifyEditedOrder(this.services, null),
      fetchOptional(() => list.getShoppingList(true)),
    ]);
    if (!isRegularCart) {
      this.transferStatus = { inProgress: false };
      return this.cancelContextSwitch();
    }
    try {
      if (!list.fields) await list.getShoppingList(true);
      const findLine = (store: typeof from, item: CartItem) => store.getItem(item, item.product_config?.options);
      // Another device may have changed the items while the question was open.
      const items = this.transferData.transferableProducts.flatMap((item) => findLine(from, item) ?? []);
      // Never reduces quantities that the new list already has.
      const getLargerQuantity = (item: CartItem) => Math.max(item.quantity, findLine(to, item)?.quantity ?? 0);
      await to.moveItemsHere(items.map((item) => ({ ...item, quantity: getLargerQuantity(item) })));
      await from.moveItemsHere(items.map((item) => ({ ...item, quantity: 0 })));
    } catch (failure) {
      this.transferStatus = { inProgress: false };
      void errorModalService.showMessage(readApiError(failure).message);
      return;
    }
    if (nextState) await router.stateService.go(nextState);
    this.completeContextSwitch();
  }
}
