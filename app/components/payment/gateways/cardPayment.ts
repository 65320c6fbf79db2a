import { observable } from 'mobx';
import { DefaultPayments } from '../core/defaultPayments';
import type { PaymentGatewayService } from '../core/paymentGateway';

/** Base class for card payments. The gateway's form updates `status`. */
export class CardPayment extends DefaultPayments {
  override readonly status: PaymentGatewayService['status'] = observable({ loaded: false, ready: false });
}
