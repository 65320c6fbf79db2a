import { OrderGateway } from './orderGateway';

/** Paid when the goods change hands. */
export class DefaultPayments extends OrderGateway {
  readonly status = { loaded: false, ready: true };
}
