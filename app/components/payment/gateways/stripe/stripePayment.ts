import { loadOnce } from '../../../../shell/lazyLoading';
import { CardPayment } from '../cardPayment';
import { StripeScript } from './stripeScript';

/** The field that takes a card. The company draws it in a frame of its own. */
export interface CardElement {
  on(event: 'ready', listener: () => void): void;
  on(event: 'change', listener: (change: { error?: { message: string } }) => void): void;
  mount(place: HTMLElement): void;
  clear(): void;
  destroy(): void;
}

/** What the company's script offers, as far as it is used here. */
export interface StripeClient {
  elements(): { create(kind: 'card', options: { style: object }): CardElement };
  createToken(element: CardElement): Promise<{ token?: { id: string }; error?: { message: string } }>;
}

/** Cards that Stripe keeps. Their numbers never come to the shop. */
export class StripePayment extends CardPayment {
  /** The page's one client. */
  readonly client = loadOnce(async () => {
    const { configConstants, get } = this.services;
    const create = await get(StripeScript).load();
    return create(configConstants.stripe.apiKey);
  });
}
