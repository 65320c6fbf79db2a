import type { Services } from '../../../../shell/services';
import { createScriptLoader } from '../createScriptLoader';
import type { StripeClient } from './stripePayment';

/** The company's script. It watches visits for fraud, and so comes before it is needed. */
export class StripeScript {
  constructor(private readonly services: Services) {}

  /** An empty key or host switches the company off. */
  get isEnabled() {
    const { outsideHosts, stripe } = this.services.configConstants;
    return Boolean(stripe.apiKey && outsideHosts.stripe);
  }

  readonly load = createScriptLoader<(key: string) => StripeClient>('Stripe', () => {
    if (!this.isEnabled) throw new Error('Stripe has no key or host');
    return `${this.services.configConstants.outsideHosts.stripe}/v3/`;
  });
}
