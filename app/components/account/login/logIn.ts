import { isRejected, readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { LoginDetails } from '../../../platform/session/auth';
import type { BotCheck } from '../../../platform/session/authApi';
import { isOtherShopper } from '../../../platform/session/authSelectors';
import type { CartItem } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { User } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { sendPendingChanges } from '../../cart/core/sessionChange';
import { OrderEditMode } from '../../cart/flows/orderEditMode';
import { SetAsideItems } from '../../cart/flows/setAsideItems';
import { texts as flowTexts } from '../../cart/flows/texts';
import { reportUnavailableItems, switchToGuestStore } from './guestStore';
import { LOGIN_CONTEXT_KEY, LOGIN_CONTEXTS } from './loginContexts';
import { texts } from './texts';

const isOnCheckoutPage = ({ router }: Services) => Boolean(router.globals.$current.includes['main.checkout']);

export async function logIn(
  services: Services,
  identifier: string,
  password: string,
  socialAccount?: object,
  reload?: unknown,
  recaptcha?: BotCheck,
) {
  const { auth, authModule, lang } = services;
  const previousUser = auth.user;
  try {
    await sendPendingGuestChanges(services);
    await authModule
      .login(identifier, password, socialAccount, recaptcha)
      .catch((failure) => recoverLostLogin(services, failure));
    await auth.handlePostLogin({ isSocialLogin: Boolean(socialAccount), reload, previousUser });
  } catch (failure) {
    const { error, message } = readApiError(failure);
    throw (error && lang.getErrorMessage(error)) || message || texts.defaultErrorMessage;
  }
}

/** When only the answer was lost the guest is a registered shopper by now. Otherwise the failure is thrown again. */
export async function recoverLostLogin({ auth, userApi }: Services, failure: unknown) {
  const isOpen = auth.user?.status === 'trial' && !isRejected(failure);
  const user = isOpen ? await userApi.user.get().catch(() => undefined) : undefined;
  if (!user || user.status === 'trial') throw failure;
}

/** The server gives the guest's cart to whoever signs in, as it has it: what still waits in the browser is sent first. */
export async function sendPendingGuestChanges(services: Services) {
  if (services.auth.user?.status === 'trial') await sendPendingChanges(services);
}

export async function completeLogin(services: Services, signedIn: LoginDetails) {
  const { auth, cartService, cartStoreService } = services;
  const isGuest = signedIn.previousUser?.status === 'trial';
  // The goods on a list for the store never come into the cart.
  const brought = isGuest ? cartStoreService.items : [];
  // The member's old store may not have them, and would take them out of the cart without a word.
  auth.isLoggingInDuringCheckout = isCheckingOut(services) || (isGuest && cartService.items.length > 0);
  try {
    await updateSession(services, signedIn, brought);
  } finally {
    auth.isLoggingInDuringCheckout = false;
  }
}

async function updateSession(
  services: Services,
  { isSocialLogin, reload, previousUser: shopper }: LoginDetails,
  brought: readonly CartItem[],
) {
  const { anonymousIdService, auth, cartStoreService, config, rootScope, router } = services;
  const user = await auth.fetch();
  const before = isOtherShopper(shopper, user) ? undefined : shopper;
  if (auth.isLoggingInDuringCheckout) await moveToRegularCart(services, brought);
  const choose = async () => {
    // It is the order's store and way that would change.
    if (cartStoreService.fields?.order) return;
    if (auth.isLoggingInDuringCheckout) return keepGuestContext(services, brought, before);
    if (user.context?.intent) return;
    const { context } = before ?? {};
    // Without its place a delivery would be asked for again.
    const place = context?.intent === 'delivery' && context;
    await auth.setContext({ ...place, intent: context?.intent || config.defaultShoppingContext });
  };
  // When the server refuses it, the cart opens the selector.
  await choose().catch(() => auth.updateUser({ context: user.context }));
  await anonymousIdService.updateBackendId();
  rootScope.broadcast('auth', 'userLoggedIn');
  auth.sendLoggedInMessage();
  if (isSocialLogin || !router.globals.current.name) return;
  // The window for signing in closes with its answer, for which somebody waits.
  const isReloaded = await succeeds(rootScope.reloadState({}, true));
  rootScope.broadcast('auth', isReloaded ? 'postUserLoggedInStateReload' : 'postUserLoggedInNoStateReload', reload);
}

/** On another device an order may have the cart's place for a while: the server has put them there. */
async function moveToRegularCart(services: Services, items: readonly CartItem[]) {
  const { cartStoreService, errorModalService, get, legacyStorage, modals, redirectService, router } = services;
  await fetchOptional(() => cartStoreService.getShoppingList(true));
  if (!cartStoreService.fields?.order || !items.length) return;
  // That checkout would order the other one's change, not these.
  if (redirectService.redirectsTo('main.checkout')) redirectService.clear();
  if (legacyStorage.getItem(LOGIN_CONTEXT_KEY) === LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT)
    legacyStorage.removeItem(LOGIN_CONTEXT_KEY);
  get(SetAsideItems).add(items);
  await succeeds(get(OrderEditMode).removeMisdirectedItems(items, false));
  // The window that says so closes with the page of the sign-in, if there is one.
  const tell = () => void (modals.dialogs.length || errorModalService.showMessage(flowTexts.comesLater));
  router.transitionService.onSuccess({}, tell, { invokeLimit: 1 });
}

/** The shopper signs in to order what he has in the cart. */
const isCheckingOut = (services: Services) =>
  isOnCheckoutPage(services) ||
  services.registrationService.loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT ||
  services.redirectService.redirectsTo('main.checkout');

/** The order goes where the guest has chosen, and is for that store: nobody would notice a change on the way there. */
async function keepGuestContext(services: Services, brought: readonly CartItem[], before: User | undefined) {
  const { auth, config } = services;
  const { context = {}, has_changed_store, store } = before ?? {};
  const chosen = context.shopping_mode === 'catering' ? 'catering' : context.intent;
  const intent = chosen || auth.getContext().intent || config.defaultShoppingContext;
  const isDelivery = chosen === 'delivery';
  // The default store may be one that nobody has chosen.
  const isStoreChosen = store && (has_changed_store || isDelivery || !sameId(store.id, config.defaultStoreID));
  // Who has closed the first question shops as everybody does: that is no reason to change what the member has chosen.
  const isWayChosen = chosen && (chosen !== config.defaultShoppingContext || isCheckingOut(services));
  const isChosen = isStoreChosen || isWayChosen;
  if (isStoreChosen && !sameId(store.id, auth.getStore())) await switchToGuestStore(services, store, intent);
  if (isChosen || !auth.getContext().intent)
    await auth.setContext({ ...(isDelivery && context), intent, ...(isStoreChosen && { storeNumber: store.id }) });
  if (!isStoreChosen) await fetchOptional(() => reportUnavailableItems(services, brought));
}

export async function detectLogin({ anonymousIdService, auth, rootScope }: Services) {
  const before = auth.user;
  const user = await auth.fetch();
  if (user.status === before?.status && !isOtherShopper(before, user)) return;
  await anonymousIdService.updateBackendId();
  rootScope.broadcast('auth', 'userLoggedIn');
  auth.sendLoggedInMessage(user);
  await rootScope.reloadState();
}
