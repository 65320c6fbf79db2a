import type { CartItem } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Timeslot } from '../../../shared/records/store';
import type { ShoppingMode, UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { CartCompareType, NotificationType } from '../model/shoppingModes';
import { type AppliedRule, type CartCompareReply, changesIn, findRule, isTransferable } from './comparison';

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
    const { auth, cartService, config, shoppingContextService } = this.services;
    const { intent } = auth.getContext();
    const to = params.fulfillment_type;
    const items = cartService.getAllStoreProductsInCart();
    const numCustom = cartService.countCustomItems();
    const isOfList = changeType === 'fulfillment' || intent === 'instore' || to === 'instore';
    const isOfWay = changeType === 'fulfillment' || intent !== shoppingContextService.selectedFulfillmentType;
    const result: CartCompareResult = {
      numCustom,
      numTotal: items.length + numCustom,
      numTransferable: 0,
      transferableProducts: [],
      ...(isOfWay && { additionalInfo: { from: intent, to } }),
    };
    const isSkipped = config.disableCompareCart && !isOfList;
    if (!items.length || isSkipped || this.isAboutCatering(to)) return result;

    const reply = await this.request(changeType, params);
    if (!reply) return undefined;
    this.cartComparelists = reply;
    this.canProceed = canProceed;
    const changes = changesIn(reply);
    const transferableProducts = items.filter((item) => isTransferable(reply, item));
    const rule = isOfWay ? this.findRule({ from: intent, to, changes }) : undefined;
    const found: CartCompareResult = {
      ...result,
      numTransferable: transferableProducts.length,
      transferableProducts,
      shouldRecalculateFees: changes.includes('price') || changes.includes('stock'),
      ...(isOfWay && { additionalInfo: { from: intent, to, changes } }),
      ...(rule && { customCartCompare: rule }),
    };
    const isWarned = !config.disableCompareCart && (config.customCartCompare.enabled || !isOfList);
    const isNews = changes.some((change) => !rule?.triggeredBy?.includes(change));
    // Its page shows the comparison itself.
    const isAsked = isWarned && isNews && this.services.router.globals.current.name !== 'cartCompare';
    return !isAsked || (await this.ask(rule)) ? found : undefined;
  }

  private async request(changeType: CartCompareType, params: CartCompareParams): Promise<CartCompareReply | undefined> {
    const { auth, errorInspector, rest } = this.services;
    const list = auth.getContext().intent === 'instore' ? ['user_lists', 'default'] : ['cart'];
    const body = { ...params, delivery_address: params.delivery_address ?? this.currentAddress() };
    try {
      return await rest('POST', [...list, 'compare', changeType], { body });
    } catch (failure) {
      console.error('The cart could not be compared:', failure);
      errorInspector.tell(failure);
      return undefined;
    }
  }

  private findRule(change: NonNullable<CartCompareResult['additionalInfo']>): AppliedRule | undefined {
    const { enabled, changeIn } = this.services.config.customCartCompare;
    return enabled && changeIn?.fulfillment ? findRule(changeIn.fulfillment, change) : undefined;
  }

  /** The shop for catering has a cart of its own. */
  private isAboutCatering(to?: ShoppingMode) {
    const { config, eComLightService } = this.services;
    const { enabled, fulfillmentType } = config.eComLight;
    const cateringType = config.shoppingSelector.catering.exists ? 'catering' : fulfillmentType;
    return enabled && (eComLightService.inEComLightMode || to === cateringType || to === 'catering');
  }

  private currentAddress(): UserAddress | object {
    const { addressList, auth } = this.services;
    const { address_id = '', city = '', province_short, street_address, deliveryPostalCode } = auth.getContext();
    return (
      addressList.getAddressFromId(address_id) ?? {
        address_id,
        city,
        address1: street_address ?? '',
        province: province_short ?? '',
        postal_code: deliveryPostalCode ?? '',
      }
    );
  }

  private ask(customCartCompare?: AppliedRule): Promise<boolean> {
    const { lang, modals } = this.services;
    const { result } = modals.open(
      () => import('./CompareCartWindow').then((code) => code.CompareCartWindow),
      { customCartCompare },
      // Links that bring a store along ask before the first page shows.
      { keyboard: false, backdrop: 'static', label: lang.values.warning, duringPageChange: true },
    );
    return result.then(
      () => true,
      (reason) => {
        console.info('The shopper stays with the cart as it is:', reason);
        return false;
      },
    );
  }
}
