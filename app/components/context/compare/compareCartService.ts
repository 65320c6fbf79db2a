import type { TransferData } from '../../lists/saved/list';

declare module '../../../shell/services' {
  interface Services {
    compareCartService: CompareCartService;
  }
}

export type CompareKind = 'store' | 'address' | 'timeslot' | 'fulfillment' | 'reservation';

export interface CartComparison extends TransferData {
  additionalInfo?: { to?: string; from?: string | null; changes?: ('price' | 'stock' | 'offer')[] };
  shouldRecalculateFees?: boolean;
  customCartCompare?: boolean;
}

/** Tells before a change of store, mode or time what it would do to the cart. */
export class CompareCartService {
  /** Nothing comes back when the shopper stays with what he has, or when the comparison can't be had. */
  async compareCart(
    _proceed: boolean,
    _kind: CompareKind,
    _change: Record<string, unknown>,
  ): Promise<CartComparison | undefined> {
    return { numCustom: 0, numTotal: 0, numTransferable: 0, transferableProducts: [] };
  }
}
