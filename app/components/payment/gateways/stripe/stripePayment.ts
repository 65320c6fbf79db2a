import { loadOnce } from '../../../../shell/lazyLoading';
import { CardPayment } from '../cardPayment';
import { StripeScript } from './stripeScript';

/** Stripe's card field, drawn in an iframe. */
export interface CardElement {
  on(event: 'ready', listener: () => void): void;
  on(event: 'change', listener: (change: { error?: { message: string } }) => void): void;
  mount(place: HTMLElement): void;
  clear(): void;
  destroy(): void;
}

/** The used part of Stripe's API. */
export interface StripeClient {
  elements(): { create(kind: 'card', options: { style: object }): CardElement };
  createToken(element: CardElement): Promise<{ token?: { id: string }; error?: { message: string } }>;
}

/** Cards stored at Stripe. The shop never receives their numbers. */
export class StripePayment extends CardPayment {
  /** One client per page. */
  readonly client = loadOnce(async () => {
    const { config, get } = this.services;
    const create = await get(StripeScript).load();
    return create(config.stripe.apiKey);
  });
}
