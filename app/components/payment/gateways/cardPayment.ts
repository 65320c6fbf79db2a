import { observable } from 'mobx';
import { OrderGateway } from '../core/orderGateway';
import type { PaymentGatewayService } from '../core/paymentGateway';

/** Cards that a company keeps. Its form says when one is chosen. */
export class CardPayment extends OrderGateway {
  readonly status: PaymentGatewayService['status'] = observable({ loaded: false, ready: false });
}
