/*
 * Turns a shopper's cart and reserved timeslot into an order, or writes them to the order being
 * edited. The route parses the request and settles the payment, then `placeOrder` checks the
 * reservation, cart and address before it changes anything. After that it prices the lines, stores
 * the order, and records what follows from it, such as purchases and subscriptions. Emptying the
 * cart and giving up the reservation come last, because the earlier steps read from both.
 */
import * as v from 'valibot';
import type { CartType } from '../../app/shared/records/cart';
import type { Order } from '../../app/shared/records/order';
import { PAYMENT_TYPES } from '../../app/shared/records/payment';
import type { UserAddress } from '../../app/shared/records/user';
import { validateCart } from '../cart/cart';
import { cartStateOf, emptyCart, getPricingOptions } from '../cart/cartState';
import { collectStamps } from '../cart/discounts';
import { startOrderedSubscriptions } from '../membership/subscriptions';
import { clearGiftCards } from '../payment/payments';
import { payOrder } from '../payment/wallet';
import { activityOf } from '../products/personalize';
import { HttpError, parseJsonBody, type RouteModule, requireRegistered, type Shopper, type World } from '../world';
import { priceOrder } from './orderLines';
import { createOrder, findEditableOrder, ordersOf } from './orderRecords';
import { cancelReservation, reservationOf } from './timeslots';

interface OrderRequest {
  /**
   * Selects the part of the cart to order. Without a match, the whole cart is ordered.
   */
  cartId?: number;
  birthday?: string | null;
  /**
   * Required for delivery, with at least `address1`.
   */
  address?: UserAddress;
  leaveUnattended?: boolean;
  phone?: string;
  /**
   * Copied onto the order after pricing, so its fields win over priced ones of the same name.
   */
  payment?: Pick<Order, 'payment_type' | 'payment_instruments' | 'gift_cards'>;
  /** Placed in the hosted checkout. */
  isHosted?: boolean;
}

/** Turns the cart into an order for the reserved timeslot. In order edit mode, updates the placed order. */
export function placeOrder(world: World, shopper: Shopper, request: OrderRequest): Order {
  const reservation = reservationOf(shopper);
  if (!reservation) throw new HttpError(400, 40308, 'Please choose a time for your order.');
  const cartState = cartStateOf(shopper);
  const { cartId, address, isHosted, payment } = request;
  // Translates the id into its cart type: if `ids` holds 8 for "catering", a `cartId` of 8 selects
  // the catering lines.
  const type = (Object.keys(cartState.ids) as CartType[]).find((one) => cartState.ids[one] === cartId);
  const conditions = { timeslot: { ...reservation.timeslot }, user_birthday: request.birthday };
  // The storefront doesn't show stock levels if it uses the hosted checkout.
  validateCart(shopper, world, conditions, type, isHosted);
  const lines = cartState.lines.filter(({ cart_type }) => !type || cart_type === type);
  const pricing = getPricingOptions(world, shopper, true);
  const { isDelivery } = pricing;
  // The last check before pricing. Failing here leaves cart, orders and reservation untouched.
  if (isDelivery && !address?.address1) throw new HttpError(400, 40001, 'Please tell us where to deliver your order.');

  const { store } = shopper.user;
  const storeId = store?.id ?? 0;
  // The fields that a new order and an edited one have in common. Those that belong to the first
  // placing alone, such as `customer_first_order`, are added further down.
  const orderFields: Partial<Order> & Pick<Order, 'order_items'> = {
    ...priceOrder(lines, { world, shopper, storeId, pricing, codes: cartState.codes }),
    ...payment,
    store_id: storeId,
    store,
    fulfillment_type: isDelivery ? 'delivery' : type === 'catering' ? 'catering_pickup' : 'pickup',
    fulfillment_date: reservation.fulfillment_date,
    timeslot: reservation.timeslot,
    ...(isDelivery && { delivery_address: address }),
    customer_comment: cartState.comment,
    leave_unattended: request.leaveUnattended ?? cartState.leaveUnattended ?? false,
  };
  let order: Order;
  // Editing an order must not start its subscriptions again.
  let previousProductIds: (number | undefined)[] = [];
  if (cartState.order) {
    order = findEditableOrder(world, shopper, cartState.order.id);
    // Has to be read before the assignment, which replaces `order_items` with the new lines.
    previousProductIds = order.order_items.map(({ store_product }) => store_product?.id);
    // Edits the stored order in place, so it keeps its id and its position in the list. Stamps and
    // gift cards are dealt with only when an order is first placed.
    Object.assign(order, orderFields);
  } else {
    const orders = ordersOf(world, shopper);
    // `customer_first_order` depends on the list not yet containing this order, so the order is
    // added afterwards.
    order = createOrder(world, shopper, {
      ...orderFields,
      customer_first_order: !orders.length,
      can_modify: true,
      can_cancel: true,
      can_update: true,
    });
    // Puts the newest order first.
    orders.unshift(order);
    collectStamps(shopper, order.order_items, order.offer_progress ?? []);
    clearGiftCards(shopper);
  }
  // Keeps other entries of `ext_data` and leaves the number alone if none was sent.
  if (request.phone) order.ext_data = { ...order.ext_data, phone_number: request.phone };

  for (const { store_product } of lines) if (store_product) activityOf(shopper).purchased.add(store_product.id);
  // If an order with products 10 and 11 is edited to 10, 11 and 12, only 12 is passed on. For a
  // new order the earlier ids are empty, so all its products are.
  startOrderedSubscriptions(
    shopper,
    lines.flatMap(({ store_product }) =>
      store_product && !previousProductIds.includes(store_product.id) ? store_product : [],
    ),
  );
  // Lines of other cart types stay in the cart. `includes` compares the objects themselves, which
  // works because `filter` returned the same line objects. If the whole cart was ordered, nothing
  // remains.
  emptyCart(
    shopper,
    cartState.lines.filter((line) => !lines.includes(line)),
  );
  // Left until the end, so that an error in an earlier step doesn't cost the shopper the reserved
  // time.
  cancelReservation(shopper);
  return order;
}

const card = v.nullish(v.looseObject({ payment_instrument: v.nullish(v.looseObject({})) }));
/**
 * Fields not listed here are kept and passed on to `payOrder`. Missing gift cards become an empty
 * list.
 */
const orderBody = v.looseObject({
  cart_id: v.optional(v.number()),
  payment_type: v.enum(PAYMENT_TYPES, 'Please choose how to pay.'),
  auth_capture: card,
  external_auth: card,
  paypal: v.nullish(v.looseObject({ payment_id: v.nullish(v.string()), payer_id: v.nullish(v.string()) })),
  user_birthday: v.nullish(v.string()),
  contact_info: v.nullish(v.looseObject({ phone_number: v.nullish(v.string()) })),
  delivery_address: v.nullish(v.looseObject({ address1: v.optional(v.string()) })),
  leave_unattended: v.nullish(v.boolean()),
  gift_cards: v.optional(v.array(v.looseObject({ card_number: v.string(), amount: v.string() })), []),
});

/** The storefront's own checkout. */
export const checkout: RouteModule = (app, world) => {
  app.post('/orders', async (context) => {
    const shopper = requireRegistered(context);
    const body = await parseJsonBody(context, orderBody);
    // `payOrder` runs before `placeOrder`, as its result is one of the arguments, so a failing
    // payment leaves the cart and the reservation alone. Null values become undefined, which for
    // `leaveUnattended` means that the setting of the cart applies.
    const order = placeOrder(world, shopper, {
      cartId: body.cart_id,
      birthday: body.user_birthday,
      address: body.delivery_address ?? undefined,
      leaveUnattended: body.leave_unattended ?? undefined,
      phone: body.contact_info?.phone_number ?? undefined,
      payment: { ...payOrder(world, shopper, body), gift_cards: body.gift_cards },
    });
    return context.json(order);
  });
};
