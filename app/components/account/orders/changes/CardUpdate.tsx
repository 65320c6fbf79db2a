import type { Order } from '../../../../shared/records/order';

/** Takes another card for a placed order. */
export function CardUpdate(_: { order: Order }) {
  return null;
}
