/*
 * Holds defaults for the cart, its minimum, the review pages and the steps of the newer checkout.
 * Each top-level key also occurs in `checkoutConfig`, but neither object is built from the other,
 * so an edit here doesn't carry over. The `${amount}` placeholders sit in ordinary quotes and stay
 * literal until something replaces them; backticks would make TypeScript evaluate them at once. In
 * `amountByShoppingIntent` a 0 is a real value: falling back with `||` would turn it into the
 * general 10.
 */
import type { CustomCartCompareRule, ShoppingIntent } from './types';

/** The cart, the in-store list, checkout, fees, tips and payment. */
export const firstCheckoutConfig = {
  oneCart: { enabled: true, listReviewToCartRedirectUrl: '', nativeOneCartEnabled: false },
  cartMinimum: {
    enabled: true,
    amount: 10,
    amountByShoppingIntent: { cateringOverride: 0 } as Partial<Record<ShoppingIntent | 'cateringOverride', number>>,
    alertText: "<a href='/shop'>Add more items</a> to reach the item total minimum of ${amount}",
    tooltipText: 'Add more items to reach the item total minimum of ${amount}',
    miniCartAlertText:
      'You will need a minimum of ${amount} in order to checkout. Please add <b>${remainingAmount}</b> more.<br /><br /><br />',
    mcoxCartMinGenericText: 'There is a ${amount} per store order minimum.',
  },
  cartTotalKey: 'pre_discount_product_total',
  /** A card is authorised for the cart's total times this, unless the server names an amount. */
  authBuffer: 1.15,
  cartReview: {
    mobile: { deleteIcon: 'icon-delete', menu: { useCustomMenu: false } },
    navigation: {
      default: [
        { langKey: 'waysToShop', state: 'main.shop' },
        { langKey: 'reviewCart', state: 'main.checkout.cart' },
      ],
      catering: [
        { langKey: 'catering', state: 'main.shop.category' },
        { langKey: 'reviewCart', state: 'main.checkout.cart' },
      ],
      instore: [
        { langKey: 'waysToShop', state: 'main.shop' },
        { langKey: 'reviewList', state: 'main.inStoreList.review' },
      ],
    },
  },
  /** Which changes of the way of shopping are not worth a warning. */
  customCartCompare: { enabled: false } as {
    enabled: boolean;
    /**
     * Optional at both levels and absent from the default value, so a reader must allow for a
     * missing `changeIn` as well as a missing `fulfillment`.
     */
    changeIn?: { fulfillment?: CustomCartCompareRule[] };
  },
  disableCompareCart: false,
  useMultiContextCart: false,
  disableSaveForLaterLists: false,
  inStoreList: { showTotalOffersDiscount: true },

  newCheckoutFlow: {
    cartReviewPage: { enableContextSelectionOnMobile: true, enabled: false },
    checkoutPage: {
      contactInformationDisclaimer: null as string | null,
      enabled: false,
      stepsOrder: [
        { name: 'reservation', order: 1 },
        {
          name: 'orderDeliveryInstructions',
          order: 2,
          options: { autoSaveInitially: true, initialUnattendedDelivery: true, syncSelectedAddress: false },
        },
        { name: 'contact', order: 3 },
        { name: 'payment', order: 4 },
        { name: 'cart', order: 5 },
      ] as CheckoutStep[],
    },
    upsellPage: { enabled: false, routeName: 'dont-miss-these' },
  },
  checkout: {
    openNativeInWebview: false,
    openNativeInWebviewOnlyiOS: false,
    showMapWhenDelivery: false,
    sidecart: { redirectToCheckout: false },
  },
  enableCheckoutManualUpsell: false,
  modifyOrder: { readOnlyPayment: false },

  ebt: { enabled: true },
};

/**
 * Entry of `stepsOrder`. `checkoutConfig` has its own declaration of the same shape, so a new
 * field has to be added to both.
 */
interface CheckoutStep {
  name: string;
  /**
   * Runs from 1 to 5 in step with the array. Inserting a step after 'contact' means giving it 4
   * and moving 'payment' to 5 and 'cart' to 6.
   */
  order: number;
  /**
   * Set for 'orderDeliveryInstructions' only; for the other steps the whole object is undefined.
   */
  options?: { autoSaveInitially?: boolean; initialUnattendedDelivery?: boolean; syncSelectedAddress?: boolean };
}
