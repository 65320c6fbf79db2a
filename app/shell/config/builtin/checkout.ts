import type { CustomCartCompareRule, ShoppingIntent } from './types';

/** The cart, the in-store list, checkout, fees, tips and payment. */
export const checkoutConfig = {
  /** The hosted checkout of Trellisco. Without it, the shop has its own cart and checkout pages. */
  oneCart: {
    enabled: true,
    /** Opens its pages in the phone app's native plug-in. */
    nativeOneCartEnabled: false,
    /** Not read. */
    listReviewToCartRedirectUrl: '',
  },
  cartMinimum: {
    enabled: true,
    amount: 10,
    amountByShoppingIntent: { cateringOverride: 0 } as Partial<Record<ShoppingIntent | 'cateringOverride', number>>,
    alertText: "<a href='/shop'>Add more items</a> to reach the item total minimum of ${amount}",
    tooltipText: 'Add more items to reach the item total minimum of ${amount}',
    // Not read, the texts are `cartMinimum` in `cart/texts.ts`:
    miniCartAlertText:
      'You will need a minimum of ${amount} in order to checkout. Please add <b>${remainingAmount}</b> more.<br /><br /><br />',
    mcoxCartMinGenericText: 'There is a ${amount} per store order minimum.',
  },
  /** Field of the totals that order minimums are compared with. */
  cartTotalKey: 'pre_discount_product_total',
  /** Factor on the cart total for card authorizations, unless the server sends an amount. */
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
  /** Cart changes that need no warning when the shopping mode changes. */
  customCartCompare: { enabled: false } as {
    enabled: boolean;
    changeIn?: { fulfillment?: CustomCartCompareRule[] };
  },
  /** Changes store or timeslot without a warning about changed prices and stock. */
  disableCompareCart: false,
  /** Shows items of all types (groceries, catering, alcohol) in one cart. */
  useMultiContextCart: false,
  /** Removes all links to saved lists. `accountMenuOptions` only removes the entry of the account menu. */
  disableSaveForLaterLists: false,
  inStoreList: { showTotalOffersDiscount: true },

  /** Newer pages of the shop's own cart and checkout. */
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
  /** Suggests products before the checkout; `newCheckoutFlow.upsellPage` selects the newer page for it. */
  enableCheckoutManualUpsell: false,
  modifyOrder: { readOnlyPayment: false },

  ebt: { enabled: true },
  cartUpsellCollection: 'cart/suggested',
  defaultShoppingListSort: 'category',
  userList: { mobile: { menu: { isUppercase: false, useCustomMenu: false } } },
  showZeroDiscount: false,
  offlineShoppingList: { enabled: false },
  offlineBuffer: 250,
  offlineRetryDelay: 150,
  /** Inputs that are switched off, such as "item_comments". */
  disableInput: {} as Record<string, boolean>,
  enableEditConfigurableItems: true,
  enableEditConfigurableItemComments: true,
  enableAllowSubstitutionsForConfigurableItems: true,
  productNoteMaxLength: null as number | null,
  showNoteCharLimit: false,
  showPointsGained: true,
  showLoyaltyBalanceInCart: false,
  showOfferDiscountAndCreditsApplied: false,
  enableRxUpsellModal: false,
  alcoholCompliance: {
    enabled: true,
    minAge: 21,
    title: 'Alcohol - Date of Birth',
    subtitle:
      'Because your order contains alcohol, we need to know your date of birth. Your shopper will ask to see your ID in person',
    errorMessage: 'The date of birth is invalid or not eligible for alcohol delivery',
    disclaimer:
      'An adult over the age of 21 with a valid government-issued ID must be present to accept your order, and must not be intoxicated. Your Trellisco shopper checks the ID of every recipient, whatever their age. Alcohol cannot be returned.<br/><br/>You buy alcohol from the retail store, which alone can accept an order of alcohol.',
  },
  showTermsAndConditions: { catering: false, delivery: true, instore: true, pickup: true } as Record<
    ShoppingIntent,
    boolean
  >,
  enablePromoCodes: { checkout: true, coupons: false, loyalty: false },
  orderInstructions: {
    catering: { enabled: false, title: '', content: '' },
    delivery: { enabled: false, title: '', content: '' },
    pickup: { enabled: false, title: '', content: '' },
  } as Partial<Record<ShoppingIntent, { enabled: boolean; title: string; content: string }>>,
  enableOrderNotes: false,
  orderNoteMaxLength: null as number | null,
  deliveryNoteMaxLength: null as number | null,
  showDeliveryNoteCharLimit: false,
  disableDeliveryInstructions: false,
  /** Also stores a delivery address selected in the checkout in the shopper's profile. */
  saveAddressUserProfile: false,
  displayDeliveryLogo: false,
  enableModifyOrderAddOn: true,
  /** Fees in the totals of a cart or an order, in this order. */
  additionalFees: [
    {
      key: ['service_fee'],
      labelReference: 'serviceFee',
      free: { whenZero: true, withSubscription: true },
      meta: { originalFeeKey: 'original_service_fee' },
      subfees: ['alcohol_service_fee', 'in_store_service_fee'],
    },
    { key: ['pickup_fee'], labelReference: 'pickupFee', free: { whenZero: true, withSubscription: true } },
    {
      key: ['delivery_fee'],
      labelReference: 'deliveryFee',
      labelReferenceOverrides: {
        delivery: 'deliveryFee',
        'tl:delivery': 'deliveryFee',
        pickup: 'pickupFee',
        'tl:pickup': 'pickupFee',
      },
      free: { whenZero: true, withSubscription: true },
      meta: { originalFeeKey: 'original_delivery_fee', isFulfillmentFee: true },
    },
    { key: ['bottle_deposit'], labelReference: 'bottleDeposit' },
    { key: ['bags_fee'], labelReference: 'bagsFee' },
    {
      key: ['alcohol_service_fee'],
      labelReference: 'alcoholServiceFee',
      descriptionReference: 'alcoholServiceFeeDescription',
    },
    {
      key: ['in_store_service_fee'],
      labelReference: 'groceryServiceFee',
      descriptionReference: 'groceryServiceFeeDescription',
    },
    { key: ['heavy_delivery_fee'], labelReference: 'heavyOrderFee', tooltipReference: 'heavyOrderFeeTooltip' },
    { key: ['healthy_tax'], labelReference: 'healthyTaxLabel' },
  ] as OrderFee[],
  /** Hides the pickup fee. */
  disablePickFees: true,
  /** `null`: custom amount. */
  tipPercents: [5, 10, 15] as (number | null)[],
  /** Preselected percentage. `defaultStaticTip` is an amount and takes precedence. */
  tipDefault: 5 as number | null,
  defaultStaticTip: null as number | null,
  /** Percentages that result in a lower tip are not offered. */
  tipCalculationMinimum: null as number | null,
  /** Tips are a percentage of the total before discounts. */
  tipUsesPreDiscountProductTotal: false,
  highlightTipBox: false,

  stripe: { apiKey: '' },
  /** Hosts and keys of card gateways. Paths are defined by the gateways. */
  firstData: { apiKey: '', jsSecurityKey: '', taToken: '', url: '' },
  /** `jQuerySrc` is not read: the shop includes jQuery. */
  colpay: { disableDelete: false, jQuerySrc: '', minJQueryVersion: '1.4.2' },
  showGiftCards: false,
  /** Valid lengths of card numbers; the array overrides the single value. */
  giftCardLength: null as number | null,
  giftCardLengths: null as number[] | null,
  enableBillingInformation: false,
  houseAccountRegexPattern: null as string | null,
  maxHouseAccountLength: 6,
  shouldValidateHouseAccount: false,
  editCreditCardAfterOrdering: false,
  googleRecaptcha: { enabled: true, paymentsEnabled: false, siteKey: '', url: '' },
  continueShoppingRedirect: { desktop: 'main.shop', mobile: 'main.shop.categories' },
  enableOutOfStockAddToCartContexts: ['instore'] as ShoppingIntent[],
  analyticsSourceKeys: {
    checkout: 'Checkout',
    inStoreListReview: 'In Store List Review',
    orderHistory: 'Order History',
    priceAlerts: 'Price Alerts',
    productCellRelated: 'Product Cell Related Product',
    productDetailsRelated: 'Product Details Related Products',
    saveForLaterLists: 'Save for Later Lists',
    substitutions: 'Substitutions',
  },

  // No code reads the following settings: changing them has no effect. Hosts of card gateways are in `outsideHosts`.
  minCartTotalKey: 'product_total',
  showRelatedForRandomItemInCart: false,
  initialUnattendedDelivery: true,
  disableTips: { catering: false, delivery: false, pickup: true },
  firstDataV2: { jsFile: '' },
  vantiv: { iFrame: '', url: '' },
  authorizeNetDomain: '',
  houseAccountNumbersOnly: false,
  editBrainTreeCreditCardAfterOrdering: false,
  editFirstDataCreditCardAfterOrdering: false,
  editVantivCreditCardAfterOrdering: false,
};

interface CheckoutStep {
  name: string;
  order: number;
  options?: { autoSaveInitially?: boolean; initialUnattendedDelivery?: boolean; syncSelectedAddress?: boolean };
}

/** Display of an order fee. References are text keys. */
interface OrderFee {
  /** Fields of the totals with the amount. */
  key: string[];
  labelReference: string;
  /** Keys: intent, or "tl:" + intent for orders that Trellisco fulfills. */
  labelReferenceOverrides?: Record<string, string>;
  descriptionReference?: string;
  tooltipReference?: string;
  /** `withSubscription` is not read. */
  free?: { whenZero?: boolean; withSubscription?: boolean };
  /** `isFulfillmentFee` is not read. */
  meta?: { originalFeeKey?: string; isFulfillmentFee?: boolean };
  /** Fees included in this one. */
  subfees?: string[];
}
