/** Named events: a category and an action, joined by a dot. */
export const ANALYTICS_EVENTS = {
  CART: {
    VIEW: 'cart.view',
    EDIT_QUANTITY: 'cart.edit_quantity',
    ADD_PROMO: 'cart.add_promo',
    MODIFY_NOTE: 'cart.modify_note',
    CHECKOUT_CLICK: 'cart.checkout_click',
    CART_MERGE: 'cart.merge',
  },
  CHECKOUT: {
    ENTER_CHECKOUT: 'checkout.start',
    EXIT_CHECKOUT: 'checkout.exit',
    ENTER_UPSELL: 'checkout.view_upsell',
    COMPLETE_UPSELL: 'checkout.upsell_completion',
    ENTER_REVIEW: 'checkout.view_review',
    CART_COMPARE: 'availability.cart_compare',
    CLICK_EDIT_CART: 'checkout.edit_cart',
    SELECT_FULFILLMENT: 'availability.select_fulfillment',
    VIEW_AVAILABILITY: 'availability.view',
    VIEW_FULFILLMENT: 'checkout.view_fulfillment',
    EDIT_FULFILLMENT: 'checkout.edit_fulfillment',
    CONFIRM_FULFILLMENT: 'checkout.confirm_fulfillment',
    VIEW_TIMESLOTS: 'checkout.view_timeslot',
    SELECT_TIMESLOT: 'checkout.edit_timeslot',
    VIEW_CONTACT: 'checkout.view_contact',
    EDIT_CONTACT: 'checkout.edit_contact',
    VIEW_PAYMENT: 'checkout.view_payment',
    EDIT_PAYMENT: 'checkout.edit_payment',
    ADD_CREDIT_CARD_OPEN: 'checkout.add_credit_card_open',
    ADD_PAYMENT: 'checkout.add_payment',
    VIEW_TIP: 'checkout.view_tip',
    EDIT_TIP: 'checkout.edit_tip',
    CLICK_PLACE_ORDER: 'checkout.placed_order_click',
    PLACE_ORDER_COMPLETE: 'checkout.placed_order',
  },
  STORE: {
    ADD_OFFER: 'store.add_offer',
    VIEW_OFFERS: 'store.view_offers',
  },
  USER: {
    CHANGE_PASSWORD: 'user.change_password',
    LINK_LOYALTY_CARD: 'user.link_loyalty_card',
    LOGIN: 'user.login',
    LOGIN_ATTEMPT: 'user.login_attempt',
    LOGIN_START: 'user.login_start',
    LOGOUT: 'user.logout',
    REGISTRATION_ATTEMPT: 'user.registration_attempt',
    REGISTRATION_EXIT: 'user.registration_exit',
    REGISTRATION_START: 'user.registration_start',
    UPDATE_PROFILE: 'user.update_profile',
    LOYALTY_ONBOARDING_EXIT: 'user.loyalty_onboarding_exit',
    LOYALTY_ONBOARDING_START: 'user.loyalty_onboarding_start',
    LOYALTY_ONBOARDING_FORGOT_PASSWORD: 'user.loyalty_onboarding_forgot_password',
    LOYALTY_ONBOARDING_SOCIAL_SIGN_ON: 'user.loyalty_onboarding_social_sign_on',
    LOYALTY_ONBOARDING_THANKYOU_CTA_CLICK: 'user.loyalty_onboarding_thankyou_cta_click',
    LOYALTY_ONBOARDING_THANKYOU_START: 'user.loyalty_onboarding_thankyou_start',
    EBT_ADD_CARD: 'user.ebt_add_card',
    EBT_REMOVE_CARD: 'user.ebt_remove_card',
    EBT_CLIENT_TOKENIZE_FAILED: 'user.client_tokenized_failed',
  },
} as const;

/** The steps of the checkout as shops are compared by them. Review and fulfilment share one. */
export const CHECKOUT_STEP_NUMBERS: Record<string, number | undefined> = {
  'cart.view': 1,
  'checkout.view_upsell': 2,
  'checkout.view_review': 3,
  'checkout.view_fulfillment': 3,
  'checkout.confirm_fulfillment': 4,
  'checkout.view_payment': 5,
};

/** What a payment event says that the shopper has done. */
export const PAYMENT_USER_ACTIONS = {
  GIFT_CARD_CHANGE: 'GIFT_CARD_CHANGE',
  PAYMENT_CHANGE: 'PAYMENT_CHANGE',
} as const;
