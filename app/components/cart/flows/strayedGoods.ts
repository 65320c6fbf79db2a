import { saysNo } from '../../../platform/http/apiFailure';
import type { CartItem } from '../../../shared/records/cart';
import type { Services } from '../../../shell/services';
import { orderedLines } from '../../account/orders/edit/editedLines';
import { Orders } from '../../account/orders/orders';
import { texts } from '../../checkout/core/texts';
import { isItemMatching } from '../core/cartItems';
import { EarlierCart } from './earlierCart';
import { LeftBehind } from './leftBehind';
import type { SeenCart } from './ownCart';

const lineIn = (lines: readonly CartItem[] | undefined, item: CartItem) =>
  lines?.find((line) => isItemMatching(line, item));

/**
 * Brings goods where they belong that were pressed on a cart which had another one in its place by then: another device had
 * ordered it, put a placed order there or taken that out. `own` is the shopper's own cart as this device had seen it.
 */
export class StrayedGoods {
  private readonly earlier: EarlierCart;
  private readonly left: LeftBehind;

  constructor(private readonly services: Services) {
    this.earlier = services.get(EarlierCart);
    this.left = services.get(LeftBehind);
  }

  /** They have reached the other cart. */
  async takeOut(strayed: readonly CartItem[], wereForOrder: boolean, own?: SeenCart) {
    const { cartStoreService: cart, errorModalService, get } = this.services;
    const id = cart.fields?.order?.id;
    const unordered = await this.askForOrdered(id ? undefined : own);
    if (!id && !wereForOrder) {
      const lines = strayed.flatMap((item) => unordered(item) ?? []);
      if (lines.length) await cart.put(lines);
      return;
    }
    const before = id ? orderedLines(await get(Orders).fetch(id, true)) : own?.items;
    const lineOf = (item: CartItem) => (unordered(item) ? undefined : lineIn(before, item));
    await cart.put(strayed.map((item) => lineOf(item) ?? { ...item, quantity: 0 }));
    // What was meant for the own cart comes into it later.
    if (!id) void errorModalService.tell(texts.orderChangeEnded);
  }

  /** What was meant for the shopper's own cart comes into it after the others: it is newer. */
  async bringLeftBehind() {
    const { earlier, left, services } = this;
    const { cartStoreService: cart } = services;
    if (cart.fields?.order || earlier.isAway || !left.items.length) return;
    const { own } = left;
    const unordered = await this.askForOrdered(own);
    const items = left.take();
    const wanted = items.map((item) => unordered(item) ?? item).filter((item) => item.quantity || !unordered(item));
    // An order may still be on its way into the cart.
    earlier.add(wanted);
    if (!wanted.length) return;
    await cart.put(wanted).catch((failure) => {
      if (!saysNo(failure)) left.add(items, own);
      throw failure;
    });
  }

  /** Of goods that have been ordered since, only what was pressed belongs into the next cart. Nothing for others. */
  private async askForOrdered(own?: SeenCart) {
    const ordered = own && (await this.earlier.fetchOrdered(own));
    return (item: CartItem): CartItem | undefined => {
      const quantity = Math.max(0, item.quantity - (lineIn(own?.items, item)?.quantity ?? 0));
      return lineIn(ordered, item) && { ...item, quantity };
    };
  }
}
