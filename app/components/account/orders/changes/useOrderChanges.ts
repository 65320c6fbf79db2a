import type { Order } from '../../../../shared/records/order';

/** What a shopper can do about a placed order. No button shows for what is missing. */
export interface OrderChanges {
  /** The server is being asked to cancel it. */
  cancellingOrder: boolean;
  cancelOrder?: () => void;
  /** Offers to change the order instead, where it can be changed. */
  cancelOrModifyOrder?: () => void;
  modifyOrder?: () => void;
  jumpToCheckout?: (step: 'schedule' | 'payment') => void;
}

export function useOrderChanges(_: Order): OrderChanges {
  return { cancellingOrder: false };
}
