import { observable } from 'mobx';
import { OrderGateway } from '../core/orderGateway';
import type { PaymentGatewayService } from '../core/paymentGateway';

/** Base class for card payments. The gateway's form updates `status`. */
export class CardPayment extends OrderGateway {
  readonly status: PaymentGatewayService['status'] = observable({ loaded: false, ready: false });
}
