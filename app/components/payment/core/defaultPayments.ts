import type { Services } from '../../../shell/services';
import type { PaymentGatewayService, RecaptchaResult, ShowRecaptcha } from './paymentGateway';

/** Payment on pickup or delivery. */
export class DefaultPayments implements PaymentGatewayService {
  readonly status: PaymentGatewayService['status'] = { loaded: false, ready: true };

  constructor(protected readonly services: Services) {}

  /** Resolves to `undefined` if reCAPTCHA is disabled for payments. */
  async initializeRecaptcha(show: ShowRecaptcha): Promise<RecaptchaResult> {
    const { paymentsEnabled, siteKey } = this.services.config.googleRecaptcha;
    if (!paymentsEnabled) return undefined;
    return new Promise((resolve, reject) => {
      const fail = (reason: 'isRecaptchaError' | 'isRecaptchaAbort') =>
        reject(Object.assign(new Error('Recaptcha error - payments'), { [reason]: true }));
      const shown = show({
        action: 'CHECKOUT',
        onRecaptchaSuccess: (token) => resolve({ token, siteKey }),
        onRecaptchaExpired: () => fail('isRecaptchaError'),
      });
      Promise.resolve(shown).catch(() => fail('isRecaptchaAbort'));
    });
  }
}
