/*
 * Supplies what a form needs to draw First Data's hosted fields: the provider's script and the
 * credentials of a session. The credentials go into the form's creation through `preFlowHook`, and
 * `created` hands over the card, whose steps report back through callbacks.
 */
import { CartPaymentStore } from '../../core/cartPayment';
import { CardPayment } from '../cardPayment';
import { createScriptLoader } from '../createScriptLoader';
import * as api from './paymentSessionApi';

export type Fail = (failure?: unknown) => void;

/** The hosted form. Each method calls one of its callbacks once. */
export interface HostedCard {
  validate(done: () => void, fail: Fail): void;
  authenticate(done: (authentication: unknown) => void, fail: Fail): void;
  submit(authentication: unknown, done: () => void, fail: Fail): void;
}

interface FieldSettings {
  selector: string;
  placeholder: string;
}

/** The used part of First Data's API. */
interface FirstData {
  createPaymentForm(
    settings: {
      styles: { input: Record<string, string> };
      classes: Record<'empty' | 'focus' | 'invalid' | 'valid', string>;
      fields: Record<'card' | 'cvv' | 'exp' | 'name', FieldSettings>;
    },
    hooks: { preFlowHook: (callback: (session: api.PaymentSession) => void) => void },
    created: (form: HostedCard) => void,
  ): void;
}

/** Cards entered in First Data's hosted fields. */
export class FirstDataV2Payment extends CardPayment {
  /**
   * Outside production the `uat` build is used: a host `H` gives `H/lib/uat/client-2.0.0.js`.
   */
  readonly loadScript = createScriptLoader<FirstData>('firstdata', () => {
    const { config, utilService } = this.services;
    const { firstDataV2 } = config.outsideHosts;
    if (!firstDataV2) throw new Error('No host is configured for First Data');
    return `${firstDataV2}/lib/${utilService.isProd() ? 'prod' : 'uat'}/client-2.0.0.js`;
  });

  async openSession() {
    // Awaited first, so no session is requested if the payment can't be prepared.
    await this.services.get(CartPaymentStore).prepare({ payment_type: 'auth_capture' });
    // A reply without `ext_data` falls back to an empty object and so ends in the error below, not
    // in a `TypeError`.
    const { clientToken, publicKeyBase64 } = (await api.open(this.services)).ext_data ?? {};
    if (!clientToken || !publicKeyBase64) throw new Error('Missing clientToken or publicKeyBase64!');
    return { clientToken, publicKeyBase64 };
  }
}
