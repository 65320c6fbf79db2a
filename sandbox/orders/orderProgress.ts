import dayjs from 'dayjs';
import type { Order } from '../../app/shared/records/order';
import { memoizeByOwner, type World } from '../world';

const STEPS: Order['status'][] = ['new', 'inprogress', 'loaded', 'done', 'shipped'];
const HOUR = 3_600_000;
/** A store begins so long before the order's window opens. */
const AHEAD = 2 * HOUR;

/** How far the server's clock has been turned forward, in milliseconds. */
const turned = memoizeByOwner((_: World) => ({ by: 0 }));
export const now = (world: World) => Date.now() + turned(world).by;

export function advanceDays(world: World, days: number) {
  turned(world).by += days * 24 * HOUR;
}

/** When the store takes the next step with an order. One that is complete or cancelled has none. */
const due = new WeakMap<Order, number>();

/** While a payment is looked into, an order is in progress too. */
const followingOf = ({ status }: Order) => STEPS[Math.max(STEPS.indexOf(status) + 1, 1)];
const isUnderWay = ({ status }: Order) => status !== 'cancelled' && status !== 'shipped';

export function startCourse(order: Order) {
  if (!isUnderWay(order)) return;
  const { fulfillment_date = '', timeslot, status } = order;
  const opens = dayjs(`${fulfillment_date.slice(0, 10)}T${timeslot?.from_time ?? '12:00:00'}`).valueOf();
  due.set(order, status === 'new' ? Math.max(opens - AHEAD, Date.now() + HOUR) : Date.now() + HOUR);
}

/** Brings an order to where its store is by now. */
export function goOn(world: World, order: Order) {
  for (;;) {
    const at = due.get(order) ?? Number.POSITIVE_INFINITY;
    if (at > now(world) || !isUnderWay(order)) return;
    due.set(order, at + HOUR);
    Object.assign(order, { status: followingOf(order), can_modify: false, can_cancel: false, can_update: false });
    if (order.status !== 'inprogress') order.can_add_items = false;
    if (order.status === 'shipped') order.final_totals = order.estimated_totals;
  }
}

/** Turns the clock to when the store has brought the order that far. */
export function advanceToOrderStatus(world: World, order: Order, status: Order['status']) {
  while (order.status !== status && isUnderWay(order)) {
    turned(world).by = Math.max(turned(world).by, (due.get(order) ?? 0) - Date.now());
    goOn(world, order);
  }
}
