/*
 * Logs the shopper's way from the cart to the placed order. The public methods choose an event
 * name and its payload fields; logEvent merges the current default sources with those passed in
 * and lets AnalyticsHelper build and send the payload. Views that count as numbered steps go
 * through logStepEvent or logOptionEvent, which tell analytics the number as well.
 * enterCheckoutFlow and exitCheckoutFlow share flowState and checkoutUUID, and the id has to exist
 * before an event is logged if the event is to carry it.
 */
import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';
import { AnalyticsHelper } from './analyticsHelper';
import { ANALYTICS_PAYLOAD_FIELDS, type PayloadField, type Sources } from './payloadFields';

/**
 * These are functions that make parts of a payload from the sources. If one of them throws,
 * createPayload returns null and the event is not sent, so an event should list no field whose
 * source it can't count on.
 */
const { CART_ID, INFO_ANALYTICS, INTENT, ITEM_DETAILS } = ANALYTICS_PAYLOAD_FIELDS.CART;
const { CONTEXT, ORDER, PAYMENT, SHOP, TIP, UPSELL_ITEMS } = ANALYTICS_PAYLOAD_FIELDS.CHECKOUT;
const { INSTANCE, SOURCE_TYPE, SOURCE_VALUE } = ANALYTICS_PAYLOAD_FIELDS.FLOW;
const { OFFER_DETAILS } = ANALYTICS_PAYLOAD_FIELDS.OFFER;
const { FULFILLMENT_DATE } = ANALYTICS_PAYLOAD_FIELDS.RESERVATION;
const { TIMESLOT_DETAILS } = ANALYTICS_PAYLOAD_FIELDS.TIMESLOT;

/** Milliseconds. An exit is not logged if the shopper returns within this time. */
const EXIT_DELAY = 500;

/** Step numbers that all retailers share. Review and fulfillment have the same one. */
const CHECKOUT_STEP_NUMBERS = {
  'cart.view': 1,
  'checkout.view_upsell': 2,
  'checkout.view_review': 3,
  'checkout.view_fulfillment': 3,
  'checkout.confirm_fulfillment': 4,
  'checkout.view_payment': 5,
};
type Step = keyof typeof CHECKOUT_STEP_NUMBERS;

/** Passed by the components, overrides the default sources. */
interface CheckoutEventSources extends Sources {
  note?: string;
  paymentLabel?: string;
  promoCode?: string | { promo_code: string };
  /** For example "PAYMENT_CHANGE" or "GIFT_CARD_CHANGE". */
  user_action?: string;
}

/**
 * Goes in as extra, which is spread over the finished payload, so it wins over a success of false
 * in the sources.
 */
const SUCCESS = { success: true };
const ORDER_FIELDS = [CART_ID, INFO_ANALYTICS, INTENT, ITEM_DETAILS, ORDER, INSTANCE, TIMESLOT_DETAILS];
const UPSELL_FIELDS = [CART_ID, ITEM_DETAILS, UPSELL_ITEMS, INSTANCE, TIMESLOT_DETAILS];

/** Events from the cart to the placed order. The events of one checkout share `checkoutUUID`. */
export class CheckoutAnalytics {
  /**
   * Null outside a checkout. It is changed through the setter handed to persistFlowId, which also
   * stores it.
   */
  checkoutUUID: string | null = null;
  /** Starts or ends the checkout flow, and with it `checkoutUUID`. */
  private readonly setFlowActive: (active: boolean) => void;
  /** 0 outside the checkout, 1 inside, above 1 while an exit is pending. */
  private flowState = 0;

  constructor(private readonly services: Services) {
    // persistFlowId calls the setter right away with the stored id, if there is one. After a
    // reload the shopper thus keeps the id, provided that enterCheckoutFlow runs within 500 ms;
    // otherwise it is set to null.
    this.setFlowActive = services.get(AnalyticsHelper).persistFlowId(
      'checkout_UUID',
      () => this.checkoutUUID,
      (id) => {
        this.checkoutUUID = id;
      },
    );
  }

  /**
   * Read anew for each event, so cart, user, path and id are those of the moment of logging.
   */
  private get defaultSources(): Sources {
    const { get, router } = this.services;
    return { ...get(AnalyticsHelper).sources(), checkoutUUID: this.checkoutUUID, urlSlug: router.urlService.path() };
  }

  enterCheckoutFlow(sources: CheckoutEventSources = {}) {
    // Comes before the event, so that checkout.start already carries the new id. An id that is
    // still there is kept.
    this.setFlowActive(true);
    // From 0 the start is logged. From 2, with an exit pending, nothing is logged and the state
    // goes back to 1, which makes the waiting timer give up.
    if (!this.flowState)
      this.logEvent('checkout.start', sources, [CART_ID, INTENT, INSTANCE, TIMESLOT_DETAILS], SUCCESS);
    this.flowState = 1;
  }

  exitCheckoutFlow(sources: CheckoutEventSources = {}, immediately = false) {
    // Default sources are read when this runs: for a delayed exit, urlSlug is the path 500 ms
    // after the call.
    const logExit = () =>
      this.logEvent('checkout.exit', sources, [CART_ID, INSTANCE, SOURCE_TYPE, SOURCE_VALUE], SUCCESS);
    // An immediate exit is logged whatever the state, and leaves the state and the id as they are.
    if (immediately) return logExit();
    if (!this.flowState) return;
    // Two exits in a row take the state from 1 to 2 to 3. The first timer logs and sets it to 0;
    // the second finds 0 and returns, so there is one event.
    this.flowState += 1;
    setTimeout(() => {
      if (this.flowState <= 1) return;
      // Has to come before the flow ends, because ending it sets checkoutUUID to null and the
      // event would lack its id.
      logExit();
      this.setFlowActive(false);
      this.flowState = 0;
    }, EXIT_DELAY);
  }

  cartView(sources: CheckoutEventSources = {}) {
    const fields = [CART_ID, INFO_ANALYTICS, INTENT, ITEM_DETAILS, INSTANCE, SOURCE_TYPE, TIMESLOT_DETAILS];
    this.logStepEvent('cart.view', sources, fields, { display_name: 'Review Cart', ...SUCCESS });
  }

  cartEditQuantity(sources: CheckoutEventSources = {}) {
    this.logEvent('cart.edit_quantity', sources, [CART_ID, INFO_ANALYTICS, INSTANCE]);
  }

  addPromo(sources: CheckoutEventSources & Required<Pick<CheckoutEventSources, 'promoCode'>>) {
    const { promoCode } = sources;
    const promo_code = typeof promoCode === 'string' ? promoCode : promoCode.promo_code;
    // The null goes first, so that OFFER_DETAILS finds an offer key even if none is passed, and a
    // passed offer replaces it.
    this.logEvent('cart.add_promo', { offer: null, ...sources }, [CART_ID, INSTANCE, OFFER_DETAILS], { promo_code });
  }

  modifyNote(sources: CheckoutEventSources = {}) {
    this.logEvent('cart.modify_note', sources, [CART_ID, INSTANCE], { note: sources.note });
  }

  checkoutClick(sources: CheckoutEventSources = {}) {
    this.logEvent('cart.checkout_click', sources, [CART_ID, INTENT, INSTANCE, TIMESLOT_DETAILS], SUCCESS);
  }

  enterCheckoutUpsell(sources: CheckoutEventSources = {}) {
    this.logStepEvent('checkout.view_upsell', sources, UPSELL_FIELDS, SUCCESS);
  }

  exitCheckoutUpsell(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.upsell_completion', sources, UPSELL_FIELDS, SUCCESS);
  }

  enterCheckoutReview(sources: CheckoutEventSources = {}) {
    this.logStepEvent('checkout.view_review', sources, [CART_ID, INSTANCE], SUCCESS);
  }

  clickEditCart(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_cart', sources, [CART_ID, INSTANCE], SUCCESS);
  }

  viewFulfillmentOptions(sources: CheckoutEventSources = {}) {
    this.logOptionEvent('checkout.view_fulfillment', sources, [CART_ID, INTENT, CONTEXT, SHOP, INSTANCE], SUCCESS);
  }

  editFulfillmentOptions(sources: CheckoutEventSources = {}) {
    // Without SUCCESS, the payload has a success key only if the caller's sources have one.
    this.logEvent('checkout.edit_fulfillment', sources, [CART_ID, INTENT, CONTEXT, SHOP, INSTANCE]);
  }

  confirmFulfillmentOptions() {
    // Reports step 4 to analytics, with no named event beside it.
    this.logStep('checkout.confirm_fulfillment');
  }

  viewTimeslotOptions(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.view_timeslot', sources, [CART_ID, INSTANCE, TIMESLOT_DETAILS]);
  }

  editTimeslotOptions(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_timeslot', sources, [CART_ID, INSTANCE, TIMESLOT_DETAILS, FULFILLMENT_DATE]);
  }

  viewContactOptions(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.view_contact', sources, [CART_ID, INSTANCE], SUCCESS);
  }

  editContactOptions(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_contact', sources, [CART_ID, INSTANCE]);
  }

  viewPaymentOptions(sources: CheckoutEventSources = {}) {
    this.logOptionEvent('checkout.view_payment', sources, [CART_ID, PAYMENT, INSTANCE], SUCCESS);
  }

  editPaymentOptions(sources: CheckoutEventSources = {}) {
    // Sent as extra, so both appear under these names whatever PAYMENT makes of the sources.
    const { paymentLabel, user_action } = sources;
    this.logEvent('checkout.edit_payment', sources, [CART_ID, PAYMENT, INSTANCE], {
      paymentLabel,
      ...SUCCESS,
      user_action,
    });
  }

  addCreditCardOpen(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.add_credit_card_open', sources, [CART_ID, INSTANCE]);
  }

  addPaymentOption(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.add_payment', sources, [CART_ID, PAYMENT, INSTANCE], { user_action: sources.user_action });
  }

  viewTipOptions(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.view_tip', sources, [CART_ID, INSTANCE], { ...SUCCESS, tip: sources.tip });
  }

  editTipOptions(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.edit_tip', sources, [CART_ID, TIP, INSTANCE]);
  }

  placeOrderClick(sources: CheckoutEventSources = {}) {
    // The default replaces undefined alone: a success of false from the caller is kept and sent.
    const { success = true } = sources;
    this.logEvent('checkout.placed_order_click', sources, ORDER_FIELDS, { success });
  }

  orderComplete(sources: CheckoutEventSources = {}) {
    this.logEvent('checkout.placed_order', sources, ORDER_FIELDS);
  }

  private logEvent(name: string, sources: CheckoutEventSources, fields: readonly PayloadField[], extra?: EventFields) {
    const helper = this.services.get(AnalyticsHelper);
    // Passed sources win by key, even with an undefined value: { cart: undefined } hides the
    // current cart from the fields.
    helper.logAnalytics(name, helper.createPayload({ ...this.defaultSources, ...sources }, fields), extra);
  }

  /** Also logs the checkout step. Without a cart, logs nothing. */
  private logStepEvent(name: Step, sources: CheckoutEventSources, fields: readonly PayloadField[], extra: EventFields) {
    // The cart that counts is the one of cartService; a cart in the sources doesn't make up for
    // it.
    if (this.logStep(name)) this.logEvent(name, sources, fields, extra);
  }

  /** The one-page checkout logs an option instead of a step. */
  private logOptionEvent(
    name: Step,
    sources: CheckoutEventSources,
    fields: readonly PayloadField[],
    extra: EventFields,
  ) {
    const { analytics, config } = this.services;
    if (!config.newCheckoutFlow.checkoutPage.enabled) return this.logStepEvent(name, sources, fields, extra);
    // Both views are options of step 3 here: checkout.view_payment goes out as an option of 3, not
    // as step 5. This path doesn't ask for a cart.
    analytics.logCheckoutOption(CHECKOUT_STEP_NUMBERS['checkout.view_fulfillment'], name);
    this.logEvent(name, sources, fields, extra);
  }

  private logStep(name: Step) {
    const { analytics, cartService } = this.services;
    const { cart } = cartService;
    if (cart) analytics.logCheckoutStep(CHECKOUT_STEP_NUMBERS[name], null, cart.items);
    // Tells logStepEvent whether to go on. A cart without items still counts as a cart.
    return Boolean(cart);
  }
}
