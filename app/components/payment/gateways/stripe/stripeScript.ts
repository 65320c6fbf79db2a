import type { Services } from '../../../../shell/services';
import { createScriptLoader } from '../createScriptLoader';
import type { StripeClient } from './stripePayment';

/** Loaded early, because Stripe's fraud detection analyzes the whole visit. */
export class StripeScript {
  constructor(private readonly services: Services) {}

  /** False if the key or the host is not configured. */
  get isEnabled() {
    const { outsideHosts, stripe } = this.services.config;
    return Boolean(stripe.apiKey && outsideHosts.stripe);
  }

  readonly load = createScriptLoader<(key: string) => StripeClient>('Stripe', () => {
    if (!this.isEnabled) throw new Error('No key or host is configured for Stripe');
    return `${this.services.config.outsideHosts.stripe}/v3/`;
  });
}
