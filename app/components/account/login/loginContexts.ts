/** Why a sign-in was asked for. What follows it reads this to finish what the shopper had begun. */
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

/** Where it is kept while the shopper signs in outside of the shop, until he is back on his page. */
export const LOGIN_CONTEXT_KEY = 'loginContext';
