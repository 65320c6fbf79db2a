import type { Order } from '../../../shared/records/order';

/** The order is placed. */
export function ConfirmationPage({ order }: { order: Order }) {
  return <h1>{order.id}</h1>;
}
