/** Purposes of a login. The next step after the login depends on them. */
export const LOGIN_CONTEXTS = {
  LOYALTY_ONBOARDING: 'loyaltyOnboarding',
  MAIN_LOGIN_STATE: 'mainLoginState',
  ON_REGISTRATION: 'onRegistration',
  PASSWORD_CHANGE: 'passwordChange',
  PRODUCT_USER_REVIEW: 'productUserReview',
  PROMPT_LOGIN: 'promptLogin',
  RECIPE_USER_REVIEW: 'recipeUserReview',
  REGISTRATION_DROPDOWN: 'registrationDropdown',
  SAVE_RECIPE: 'saveRecipe',
  TAG_LOGIN: 'tagLogin',
  UNREGISTERED_ROUTE_CHANGE: 'unregisteredRouteChange',
  REDIRECT_ONECART_CHECKOUT: 'redirectOneCartCheckout',
  REDIRECT_ONECART_ORDER_STATUS: 'redirectOneCartOrderStatus',
  VIEW_ORDER_HISTORY: 'viewOrderHistory',
  SOCIAL_SIGN_ON_LINK_MODAL: 'socialSignOnLinkModal',
  TRELLISCO_EXPRESS: 'trelliscoExpress',
} as const;

export type LoginContext = (typeof LOGIN_CONTEXTS)[keyof typeof LOGIN_CONTEXTS];

/** Storage key of the purpose during a login at an identity provider. */
export const LOGIN_CONTEXT_KEY = 'loginContext';
