import type { CartItem } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Timeslot } from '../../../shared/records/store';
import type { ShoppingMode, UserAddress } from '../../../shared/records/user';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { CartCompareType, NotificationType } from '../model/shoppingModes';
import type { AppliedRule, CartCompareReply } from './comparison';

/** What is to change, besides the address: it is added where it is missing. */
export interface CartCompareParams {
  store_id?: Id;
  fulfillment_type?: ShoppingMode;
  timeslot?: Timeslot;
  /** "2024-03-05 08:00:00" */
  fulfillment_date?: string;
  delivery_address?: UserAddress;
  delivery_postal_code?: string | null;
  address_id?: Id;
  city?: string;
  province?: string;
  province_short?: string;
  street_address?: string;
}

/** What a change would bring along from the cart. */
export interface TransferData {
  numCustom: number;
  numTotal: number;
  numTransferable: number;
  transferableProducts: CartItem[];
}

export interface CartCompareResult extends TransferData {
  additionalInfo?: { from?: ShoppingMode | null; to?: ShoppingMode; changes?: NotificationType[] };
  shouldRecalculateFees?: boolean;
  customCartCompare?: AppliedRule;
}

/** Tells before a change of store, address, time or mode what it would do to the cart. */
export class CompareCartService {
  /** The last answer of the server, and whether that change could be made in spite of it. */
  cartComparelists: CartCompareReply | undefined;
  canProceed = true;

  constructor(private readonly services: Services) {}

  /** Nothing comes back when the shopper stays with what he has, or when the comparison can't be had: don't go on then. */
  async compareCart(
    canProceed: boolean,
    changeType: CartCompareType,
    params: CartCompareParams = {},
  ): Promise<CartCompareResult | undefined> {
    const code = await loadActions(this.services).catch(() => undefined);
    return code?.compareCart(this.services, canProceed, changeType, params);
  }
}
