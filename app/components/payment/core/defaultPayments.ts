import { OrderGateway } from './orderGateway';

/** Payment on pickup or delivery. */
export class DefaultPayments extends OrderGateway {
  readonly status = { loaded: false, ready: true };
}
