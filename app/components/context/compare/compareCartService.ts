import type { CartItem } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Timeslot } from '../../../shared/records/store';
import type { ShoppingMode, UserAddress } from '../../../shared/records/user';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { CartCompareType, NotificationType } from '../model/shoppingModes';
import type { AppliedRule, CartCompareReply } from './comparison';

/** The planned change. `delivery_address` defaults to the current address. */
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

/** How much of the cart can be transferred to the new store or mode. */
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

/** Checks how a change of store, address, timeslot or mode affects the cart. */
export class CompareCartService {
  /** The latest reply. */
  cartComparelists: CartCompareReply | undefined;

  constructor(private readonly services: Services) {}

  /** Resolves to `undefined` if the shopper declines or the comparison fails: the change must not be made then. */
  async compareCart(
    changeType: CartCompareType,
    params: CartCompareParams = {},
  ): Promise<CartCompareResult | undefined> {
    const code = await loadActions(this.services).catch(() => undefined);
    return code?.compareCart(this.services, changeType, params);
  }
}
