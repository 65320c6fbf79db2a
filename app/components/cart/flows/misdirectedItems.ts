import { ErrorModal } from '../../../shared/modals/ErrorModal';
import type { CartItem } from '../../../shared/records/cart';
import type { Services } from '../../../shell/services';
import { getOrderedLines } from '../../account/orders/edit/editedLines';
import { Orders } from '../../account/orders/orders';
import { texts } from '../../checkout/core/texts';
import { isItemMatching } from '../core/cartItems';
import { hasOrderedLines } from './orderEditTab';
import { CartBackup } from './cartBackup';
import { SetAsideItems } from './setAsideItems';
import type { CartSnapshot } from './lastSeenCart';
import { texts as ownTexts } from './texts';

const findLine = (lines: readonly CartItem[] | undefined, item: CartItem) =>
  lines?.find((line) => isItemMatching(line, item));

const subtractLine = (item: CartItem, line: CartItem | undefined) => ({
  ...item,
  quantity: Math.max(0, item.quantity - (line?.quantity ?? 0)),
});

/**
 * Brings goods where they belong that were pressed on a cart which had another one in its place by then: another device had
 * ordered it, put a placed order there or taken that out. `own` is the shopper's own cart as this device had seen it.
 */
export class MisdirectedItems {
  private readonly backup: CartBackup;
  private readonly setAside: SetAsideItems;

  constructor(private readonly services: Services) {
    this.backup = services.get(CartBackup);
    this.setAside = services.get(SetAsideItems);
  }

  /** They go the way of all presses: lost ones go again, refused ones alone are told, and newer ones hold. */
  private async addToCart(items: readonly CartItem[]) {
    const { cartService, cartStoreService } = this.services;
    cartStoreService.addItems(items);
    await cartService.sync({ quiet: true });
  }

  /** As the cart had them before they came, if they have come. */
  private revertLines(strayed: readonly CartItem[], before?: readonly CartItem[]) {
    const { items } = this.services.cartStoreService;
    const arrived = strayed.filter((item) => (findLine(items, item)?.quantity ?? 0) === item.quantity);
    return this.addToCart(arrived.map((item) => findLine(before, item) ?? { ...item, quantity: 0 }));
  }

  /** They have reached the other cart. What was meant for the shopper's own cart comes into that later. */
  async removeFromCart(strayed: readonly CartItem[], wereForOrder: boolean, own?: CartSnapshot) {
    const { cartStoreService: cart, errorModalService, get, userApi } = this.services;
    const { order } = cart.fields ?? {};
    if (order) {
      const { isTemporaryModify: pages } = (await userApi.user.get()).context ?? {};
      await this.revertLines(strayed, hasOrderedLines(pages) ? getOrderedLines(await get(Orders).fetch(order.id, true)) : []);
      return void errorModalService.showMessage(wereForOrder ? texts.orderChangeEnded : ownTexts.comesLater);
    }
    const ordered = own ? await this.backup.fetchOrderedItems(own) : [];
    const isOrdered = (item: CartItem) => Boolean(findLine(ordered, item));
    if (wereForOrder) {
      await this.revertLines(
        strayed,
        own?.items.filter((item) => !isOrdered(item)),
      );
      return void errorModalService.showMessage(texts.orderChangeEnded);
    }
    if (ordered.some((line) => findLine(own?.items, line))) void errorModalService.showMessage(ownTexts.cartOrdered);
    // Into the next cart comes only what was pressed on top of what is ordered.
    const again = strayed.filter(isOrdered);
    if (again.length) await this.addToCart(again.map((item) => subtractLine(item, findLine(own?.items, item))));
  }

  /** Whoever finds an empty cart would fill it anew, and order twice. */
  async showIfOrdered({ at, items }: CartSnapshot) {
    const { cartStoreService: cart, errorModalService, modals } = this.services;
    if (!items.length || cart.countItems()) return;
    const ordered = await this.backup.fetchOrderedItems({ at }).catch(() => []);
    const isTold = modals.dialogs.some(({ Content }) => Content === ErrorModal);
    if (!isTold && ordered.some((line) => findLine(items, line)))
      void errorModalService.showMessage(ownTexts.cartOrdered);
  }

  /** What was meant for the shopper's own cart comes into it after the others: it is newer. */
  async applySetAsideItems() {
    const { backup, setAside } = this;
    const { cartStoreService: cart } = this.services;
    if (cart.fields?.order || backup.isReplaced || !setAside.items.length) return;
    const { at } = setAside;
    const ordered = at ? await backup.fetchOrderedItems({ at }) : [];
    const items = setAside.take();
    // Whether the order has taken along what was changed last, nobody may have heard.
    const wanted = items
      .map((item) => subtractLine(item, findLine(ordered, item)))
      .filter((item) => item.quantity || !findLine(ordered, item));
    // An order may still be on its way into the cart.
    backup.mergeItems(wanted);
    if (wanted.length) await this.addToCart(wanted);
  }
}
