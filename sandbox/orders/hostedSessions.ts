import type { CartType } from '../../app/shared/records/cart';
import type { Order } from '../../app/shared/records/order';
import { memoizeByOwner, type Shopper, type World } from '../world';

/** What lets somebody see a page of the maker's: who he is, and what he came for. */
export interface Ticket {
  shopper: Shopper;
  /** "/checkout" or "/orders/7001" */
  destination: string;
  /** Which of his carts he orders. */
  cart?: CartType;
  /** The order that he has placed with it. */
  placed?: Order;
}

export const ticketsOf = memoizeByOwner((_: World) => new Map<string, Ticket>());

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64');

export function issueTicket(world: World, ticket: Ticket) {
  const token = [encode({ alg: 'none' }), encode({ destination: ticket.destination }), crypto.randomUUID()].join('.');
  ticketsOf(world).set(token, ticket);
  return token;
}
