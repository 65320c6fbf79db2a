type ValueOf<Table> = Table[keyof Table];

export const ORDER_STATUS = { NEW: 'new', SHIPPED: 'shipped', CANCELLED: 'cancelled' } as const;

/** Record types of the order history. */
export const ORDER_TYPES = { ONLINE: 'order', INSTORE: 'purchase' } as const;
export type OrderType = ValueOf<typeof ORDER_TYPES>;

export const CART_TYPES = { GROCERY: 'grocery', CATERING: 'catering', ALCOHOL: 'alcohol' } as const;
export type CartType = ValueOf<typeof CART_TYPES>;

export const USER_STATUS = { TRIAL: 'trial', COMPLETE: 'complete' } as const;
export type UserStatus = ValueOf<typeof USER_STATUS>;

/** Actions of an external identity service. */
export const AUTH_SERVICE_ACTIONS = {
  CHANGE_PASSWORD: 'changePassword',
  LOGIN: 'login',
  LOGOUT: 'logout',
  LOYALTY: 'loyalty',
} as const;

export const RECAPTCHA_ACTIONS = { CHECKOUT: 'CHECKOUT', LOGIN: 'LOGIN', REGISTER: 'REGISTER' } as const;
export type RecaptchaAction = ValueOf<typeof RECAPTCHA_ACTIONS>;

export const UNITS_OF_MEASURE = { EACH: 'ea', LB: 'lb', KG: 'kg' } as const;

export const TL_EXPRESS_BRAND = {
  LOGO: 'images/tl-express/trellisco-logo-30px.png',
  CSS_CLASS: 'tl-express',
} as const;

/** `PRODUCT_LIMIT`: products in a preview; `BIA_COLLECTION_ID`: the "Buy It Again" collection. */
export const COLLECTION_DEFAULTS = { PRODUCT_LIMIT: 10, BIA_COLLECTION_ID: 'most_frequent' } as const;

/** In milliseconds, for pages that wait for scripts of the host page. */
export const SCRIPT_LOADING_DELAY = 2000;

export const DATE_OF_BIRTH_FORMAT = 'MMDDYYYY';

/** Broadcast when the phone app's header is tapped. */
export const MOBILE_HEADER_CLICKED = 'MOBILE_HEADER_CLICKED';
