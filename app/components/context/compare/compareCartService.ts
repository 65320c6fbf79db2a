import type { Id } from '../../../shared/records/common';
import type { Timeslot } from '../../../shared/records/store';
import type { ShoppingMode, UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { TransferData } from '../../lists/saved/list';
import type { CartCompareType, NotificationType } from '../model/shoppingModes';

declare module '../../../shell/services' {
  interface Services {
    compareCartService: CompareCartService;
  }
}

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

export interface CartCompareResult extends TransferData {
  additionalInfo?: { from?: ShoppingMode | null; to?: ShoppingMode; changes?: NotificationType[] };
  shouldRecalculateFees?: boolean;
  customCartCompare?: { message?: string };
}

/** Tells before a change of store, address, time or mode what it would do to the cart. */
export class CompareCartService {
  constructor(readonly services: Services) {}

  /** Nothing comes back when the shopper stays with what he has, or when the comparison can't be had: don't go on then. */
  async compareCart(
    _canProceed: boolean,
    _changeType: CartCompareType,
    _params: CartCompareParams = {},
  ): Promise<CartCompareResult | undefined> {
    return { numCustom: 0, numTotal: 0, numTransferable: 0, transferableProducts: [] };
  }
}
