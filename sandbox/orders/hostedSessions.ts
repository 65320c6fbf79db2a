import type { CartType } from '../../app/shared/records/cart';
import type { Order } from '../../app/shared/records/order';
import { memoizeByOwner, type Shopper, type World } from '../world';

/** Access to a hosted page. */
export interface HostedSession {
  shopper: Shopper;
  /** "/checkout" or "/orders/7001" */
  destination: string;
  /** The cart to check out. */
  cart?: CartType;
  /** Set after the order was placed in this session. */
  placedOrder?: Order;
}

export const hostedSessionsOf = memoizeByOwner((_: World) => new Map<string, HostedSession>());

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64');

export function createHostedSession(world: World, session: HostedSession) {
  const token = [encode({ alg: 'none' }), encode({ destination: session.destination }), crypto.randomUUID()].join('.');
  hostedSessionsOf(world).set(token, session);
  return token;
}
