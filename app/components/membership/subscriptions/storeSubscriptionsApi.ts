import type { ListReply } from '../../../shared/records/common';
import type { PaymentInstrument } from '../../../shared/records/payment';
import type { StoreProduct } from '../../../shared/records/product';
import type { StoreSubscription } from '../../../shared/records/subscription';
import type { Services } from '../../../shell/services';

const PATH = 'enterprise_subscriptions';

export interface Payment {
  payment_instrument: PaymentInstrument;
}

export interface Gift {
  email: string;
  message: string;
  /** Delivery date, for example "2027-01-05" */
  date: string;
}

export const fetchPlans = ({ http }: Services) =>
  http.request<ListReply<StoreSubscription>>('GET', [PATH], { needs: 'items', quiet: true });

/** Quiet: the payment step shows the error. */
export const buy = ({ http }: Services, id: number, payment: Payment) =>
  http.request<unknown>('POST', [PATH, id, 'buy'], { body: payment, quiet: true });

export const give = ({ http }: Services, id: number, payment: Payment, gift: Gift) =>
  http.request<unknown>('POST', [PATH, id, 'gift'], { body: { ...payment, ...gift }, quiet: true });

/** Fetches the subscriptions that can be added to the cart. Quiet: they are optional in an order. */
export const fetchProducts = ({ http }: Services) =>
  http.request<ListReply<StoreProduct>>('GET', ['store_products'], {
    query: { type: 'subscription' },
    needs: 'items',
    quiet: true,
  });
