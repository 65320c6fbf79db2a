import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';
import { AnalyticsHelper } from './analyticsHelper';
import { ANALYTICS_PAYLOAD_FIELDS, type PayloadField, type Sources } from './payloadFields';

const { CART_ID, INFO_ANALYTICS, INTENT, ITEM_DETAILS } = ANALYTICS_PAYLOAD_FIELDS.CART;
const { CONTEXT, ORDER, PAYMENT, SHOP, TIP, UPSELL_ITEMS } = ANALYTICS_PAYLOAD_FIELDS.CHECKOUT;
const { INSTANCE, SOURCE_TYPE, SOURCE_VALUE } = ANALYTICS_PAYLOAD_FIELDS.FLOW;
const { OFFER_DETAILS } = ANALYTICS_PAYLOAD_FIELDS.OFFER;
const { FULFILLMENT_DATE } = ANALYTICS_PAYLOAD_FIELDS.RESERVATION;
const { TIMESLOT_DETAILS } = ANALYTICS_PAYLOAD_FIELDS.TIMESLOT;

/** Milliseconds in which a shopper who has left the checkout can come back without having left. */
const EXIT_DELAY = 500;

/** The steps of the checkout as shops are compared by them. Review and fulfilment share one. */
const CHECKOUT_STEP_NUMBERS = {
  'cart.view': 1,
  'checkout.view_upsell': 2,
  'checkout.view_review': 3,
  'checkout.view_fulfillment': 3,
  'checkout.confirm_fulfillment': 4,
  'checkout.view_payment': 5,
};
type Step = keyof typeof CHECKOUT_STEP_NUMBERS;

/** What the screens tell beside the sources. */
interface CheckoutEventSources extends Sources {
  note?: string;
  paymentLabel?: string;
  promoCode?: string | { promo_code: string };
  /** What the shopper has done: "PAYMENT_CHANGE", "GIFT_CARD_CHANGE". */
  user_action?: string;
}

const SUCCESS = { success: true };
const ORDER_FIELDS = [CART_ID, INFO_ANALYTICS, INTENT, ITEM_DETAILS, ORDER, INSTANCE, TIMESLOT_DETAILS];
const UPSELL_FIELDS = [CART_ID, ITEM_DETAILS, UPSELL_ITEMS, INSTANCE, TIMESLOT_DETAILS];

/** The shopper's way from the cart to the order. One id ties the events of one checkout together. */
export class CheckoutAnalytics {
  checkoutUUID: string | null = null;
  /** Says whether the shopper is in a checkout. */
  readonly isInNewCheckoutFlow: (active: boolean) => void;
  /** 0 outside the checkout, 1 in it, more while he may be leaving it. */
  private flowState = 0;

  constructor(private readonly services: Services) {
    this.isInNewCheckoutFlow = services.get(AnalyticsHelper).persistentStateFactory(
      'checkout_UUID',
      () => this.checkoutUUID,
      (id) => {
        this.checkoutUUID = id;
      },
    );
  }

  get DEFAULTS(): Sources {
    const { get, router } = this.services;
    return { ...get(AnalyticsHelper).sources(), checkoutUUID: this.checkoutUUID, urlSlug: router.urlService.path() };
  }

  enterCheckoutFlow(told: CheckoutEventSources = {}) {
    this.isInNewCheckoutFlow(true);
    if (!this.flowState) this.logEvent('checkout.start', told, [CART_ID, INTENT, INSTANCE, TIMESLOT_DETAILS], SUCCESS);
    this.flowState = 1;
  }

  exitCheckoutFlow(told: CheckoutEventSources = {}, atOnce = false) {
    const leave = () => this.logEvent('checkout.exit', told, [CART_ID, INSTANCE, SOURCE_TYPE, SOURCE_VALUE], SUCCESS);
    if (atOnce) return leave();
    if (!this.flowState) return;
    this.flowState += 1;
    setTimeout(() => {
      if (this.flowState <= 1) return;
      leave();
      this.isInNewCheckoutFlow(false);
      this.flowState = 0;
    }, EXIT_DELAY);
  }

  cartView(told: CheckoutEventSources = {}) {
    const fields = [CART_ID, INFO_ANALYTICS, INTENT, ITEM_DETAILS, INSTANCE, SOURCE_TYPE, TIMESLOT_DETAILS];
    this.logStepEvent('cart.view', told, fields, { display_name: 'Review Cart', ...SUCCESS });
  }

  cartEditQuantity(told: CheckoutEventSources = {}) {
    this.logEvent('cart.edit_quantity', told, [CART_ID, INFO_ANALYTICS, INSTANCE]);
  }

  addPromo(told: CheckoutEventSources & Required<Pick<CheckoutEventSources, 'promoCode'>>) {
    const { promoCode } = told;
    const promo_code = typeof promoCode === 'string' ? promoCode : promoCode.promo_code;
    this.logEvent('cart.add_promo', { offer: null, ...told }, [CART_ID, INSTANCE, OFFER_DETAILS], { promo_code });
  }

  modifyNote(told: CheckoutEventSources = {}) {
    this.logEvent('cart.modify_note', told, [CART_ID, INSTANCE], { note: told.note });
  }

  checkoutClick(told: CheckoutEventSources = {}) {
    this.logEvent('cart.checkout_click', told, [CART_ID, INTENT, INSTANCE, TIMESLOT_DETAILS], SUCCESS);
  }

  enterCheckoutUpsell(told: CheckoutEventSources = {}) {
    this.logStepEvent('checkout.view_upsell', told, UPSELL_FIELDS, SUCCESS);
  }

  exitCheckoutUpsell(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.upsell_completion', told, UPSELL_FIELDS, SUCCESS);
  }

  enterCheckoutReview(told: CheckoutEventSources = {}) {
    this.logStepEvent('checkout.view_review', told, [CART_ID, INSTANCE], SUCCESS);
  }

  clickEditCart(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_cart', told, [CART_ID, INSTANCE], SUCCESS);
  }

  viewFulfillmentOptions(told: CheckoutEventSources = {}) {
    this.logOptionEvent('checkout.view_fulfillment', told, [CART_ID, INTENT, CONTEXT, SHOP, INSTANCE], SUCCESS);
  }

  editFulfillmentOptions(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_fulfillment', told, [CART_ID, INTENT, CONTEXT, SHOP, INSTANCE]);
  }

  confirmFulfillmentOptions() {
    this.logStep('checkout.confirm_fulfillment');
  }

  viewTimeslotOptions(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.view_timeslot', told, [CART_ID, INSTANCE, TIMESLOT_DETAILS]);
  }

  editTimeslotOptions(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_timeslot', told, [CART_ID, INSTANCE, TIMESLOT_DETAILS, FULFILLMENT_DATE]);
  }

  viewContactOptions(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.view_contact', told, [CART_ID, INSTANCE], SUCCESS);
  }

  editContactOptions(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_contact', told, [CART_ID, INSTANCE]);
  }

  viewPaymentOptions(told: CheckoutEventSources = {}) {
    this.logOptionEvent('checkout.view_payment', told, [CART_ID, PAYMENT, INSTANCE], SUCCESS);
  }

  editPaymentOptions(told: CheckoutEventSources = {}) {
    const { paymentLabel, user_action } = told;
    this.logEvent('checkout.edit_payment', told, [CART_ID, PAYMENT, INSTANCE], { paymentLabel, ...SUCCESS, user_action });
  }

  addCreditCardOpen(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.add_credit_card_open', told, [CART_ID, INSTANCE]);
  }

  addPaymentOption(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.add_payment', told, [CART_ID, PAYMENT, INSTANCE], { user_action: told.user_action });
  }

  viewTipOptions(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.view_tip', told, [CART_ID, INSTANCE], { ...SUCCESS, tip: told.tip });
  }

  editTipOptions(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_tip', told, [CART_ID, TIP, INSTANCE]);
  }

  placeOrderClick(told: CheckoutEventSources = {}) {
    const { success = true } = told;
    this.logEvent('checkout.placed_order_click', told, ORDER_FIELDS, { success });
  }

  orderComplete(told: CheckoutEventSources = {}) {
    this.logEvent('checkout.placed_order', told, ORDER_FIELDS);
  }

  private logEvent(name: string, told: CheckoutEventSources, fields: readonly PayloadField[], extra?: EventFields) {
    const helper = this.services.get(AnalyticsHelper);
    helper.logAnalytics(name, helper.createPayload({ ...this.DEFAULTS, ...told }, fields), extra);
  }

  /** The same for an event that is also a step of the checkout. */
  private logStepEvent(name: Step, told: CheckoutEventSources, fields: readonly PayloadField[], extra: EventFields) {
    if (this.logStep(name)) this.logEvent(name, told, fields, extra);
  }

  /** Where the checkout is one page, it has options in place of steps. */
  private logOptionEvent(name: Step, told: CheckoutEventSources, fields: readonly PayloadField[], extra: EventFields) {
    const { analytics, config } = this.services;
    if (!config.newCheckoutFlow.checkoutPage.enabled) return this.logStepEvent(name, told, fields, extra);
    analytics.logCheckoutOption(CHECKOUT_STEP_NUMBERS['checkout.view_fulfillment'], name);
    this.logEvent(name, told, fields, extra);
  }

  private logStep(name: Step) {
    const { analytics, cartService } = this.services;
    const { cart } = cartService;
    if (cart) analytics.logCheckoutStep(CHECKOUT_STEP_NUMBERS[name], null, cart.items);
    return Boolean(cart);
  }
}
