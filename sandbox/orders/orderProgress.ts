import dayjs from 'dayjs';
import type { Order } from '../../app/shared/records/order';
import { memoizeByOwner, type World } from '../world';

const STATUSES: Order['status'][] = ['new', 'inprogress', 'loaded', 'done', 'shipped'];
const HOUR = 3_600_000;
/** Picking starts this long before the timeslot. */
const LEAD_TIME = 2 * HOUR;

/** Time by which the clock was advanced, in milliseconds. */
const clockOffset = memoizeByOwner((_: World) => ({ ms: 0 }));
export const now = (world: World) => Date.now() + clockOffset(world).ms;

export function advanceDays(world: World, days: number) {
  clockOffset(world).ms += days * 24 * HOUR;
}

/** Times of the next status change. Completed and cancelled orders have none. */
const nextStepTimes = new WeakMap<Order, number>();

/** Unlisted statuses, such as a payment review, are followed by "inprogress". */
const getNextStatus = ({ status }: Order) => STATUSES[Math.max(STATUSES.indexOf(status) + 1, 1)];
const isInProgress = ({ status }: Order) => status !== 'cancelled' && status !== 'shipped';

export function scheduleOrder(order: Order) {
  if (!isInProgress(order)) return;
  const { fulfillment_date = '', timeslot, status } = order;
  const startTime = dayjs(`${fulfillment_date.slice(0, 10)}T${timeslot?.from_time ?? '12:00:00'}`).valueOf();
  nextStepTimes.set(order, status === 'new' ? Math.max(startTime - LEAD_TIME, Date.now() + HOUR) : Date.now() + HOUR);
}

/** Applies all status changes up to the current time. */
export function updateStatus(world: World, order: Order) {
  for (;;) {
    const nextStepTime = nextStepTimes.get(order) ?? Number.POSITIVE_INFINITY;
    if (nextStepTime > now(world) || !isInProgress(order)) return;
    nextStepTimes.set(order, nextStepTime + HOUR);
    Object.assign(order, { status: getNextStatus(order), can_modify: false, can_cancel: false, can_update: false });
    if (order.status !== 'inprogress') order.can_add_items = false;
    if (order.status === 'shipped') order.final_totals = order.estimated_totals;
  }
}

/** Advances the clock until the order has this status. */
export function advanceToOrderStatus(world: World, order: Order, status: Order['status']) {
  while (order.status !== status && isInProgress(order)) {
    clockOffset(world).ms = Math.max(clockOffset(world).ms, (nextStepTimes.get(order) ?? 0) - Date.now());
    updateStatus(world, order);
  }
}
