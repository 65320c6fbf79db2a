import { isRejected, readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { LoginDetails } from '../../../platform/session/auth';
import { AuthApi, type BotCheck } from '../../../platform/session/authApi';
import { ContextSync } from '../../../platform/session/contextSync';
import { isOtherShopper } from '../../../platform/session/userSelectors';
import { getErrorText } from '../../../shared/forms/errorText';
import type { CartItem } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { User } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { getAddition } from '../../cart/core/pendingChanges';
import { sendPendingChanges } from '../../cart/core/sessionChange';
import { OrderEditMode } from '../../cart/flows/orderEditMode';
import { SetAsideChanges } from '../../cart/flows/setAsideChanges';
import { texts as flowTexts } from '../../cart/flows/texts';
import { reportUnavailableItems, switchToGuestStore } from './guestStore';
import { LOGIN_CONTEXT_KEY, LOGIN_CONTEXTS } from './loginContexts';

const isOnCheckoutPage = ({ router }: Services) => Boolean(router.globals.$current.includes['main.checkout']);

export async function logIn(
  services: Services,
  identifier: string,
  password: string,
  socialAccount?: object,
  reload?: unknown,
  recaptcha?: BotCheck,
) {
  const { auth, get, lang } = services;
  const previousUser = auth.user;
  try {
    await sendPendingGuestChanges(services);
    await get(AuthApi)
      .login(identifier, password, socialAccount, recaptcha)
      .catch((failure) => recoverLostLogin(services, failure));
    await auth.handlePostLogin({ isSocialLogin: Boolean(socialAccount), reload, previousUser });
  } catch (failure) {
    // The server may have logged the shopper in: a guest's changes would go to the account's cart.
    if (!isRejected(failure)) void get(ContextSync).refetch();
    const { error } = readApiError(failure);
    throw (error && lang.getErrorMessage(error)) || getErrorText(failure);
  }
}

/** Recovers a login whose response was lost: resolves if the user is registered, else rethrows the failure. */
export async function recoverLostLogin({ auth, userApi }: Services, failure: unknown) {
  const mayBeLoggedIn = auth.user?.status === 'trial' && !isRejected(failure);
  const user = mayBeLoggedIn ? await userApi.user.get().catch(() => undefined) : undefined;
  if (!user || user.status === 'trial') throw failure;
}

/**
 * Sends pending cart changes of a guest. At login the server transfers the guest's cart in its current server state.
 */
export async function sendPendingGuestChanges(services: Services) {
  if (services.auth.user?.status === 'trial') await sendPendingChanges(services);
}

export async function completeLogin(services: Services, signedIn: LoginDetails) {
  const { auth, cartService, cartStoreService, config } = services;
  const isGuest = signedIn.previousUser?.status === 'trial';
  // Items of an in-store list are not transferred to the cart.
  const guestItems = isGuest ? cartStoreService.items : [];
  // The account's previous store may not sell the guest's items, and the server would remove them silently.
  const needsGuestStore = isCheckingOut(services) || (isGuest && cartService.items.length > 0);
  const mode = getMode(signedIn.previousUser);
  const hasSelectedMode = isGuest && Boolean(mode) && mode !== config.defaultShoppingContext;
  auth.isLoggingInDuringCheckout = needsGuestStore || hasSelectedMode;
  try {
    await updateSession(services, signedIn, guestItems, needsGuestStore);
  } finally {
    auth.isLoggingInDuringCheckout = false;
  }
}

async function updateSession(
  services: Services,
  { isSocialLogin, reload, previousUser }: LoginDetails,
  guestItems: readonly CartItem[],
  needsGuestStore: boolean,
) {
  const { anonymousIdService, auth, cartStoreService, config, rootScope, router } = services;
  const user = await auth.fetch();
  const previous = isOtherShopper(previousUser, user) ? undefined : previousUser;
  if (auth.isLoggingInDuringCheckout) await moveToRegularCart(services, guestItems);
  const restoreContext = async () => {
    // In order edit mode this would change the context of the placed order.
    if (cartStoreService.fields?.order) return;
    // In the same mode, a guest without items gets the store and the address of the account.
    const needsGuestContext = needsGuestStore || getMode(previous) !== getMode(user);
    if (auth.isLoggingInDuringCheckout && needsGuestContext) return keepGuestContext(services, guestItems, previous);
    if (user.context?.intent) return;
    const { context } = previous ?? {};
    // Keeps the guest's delivery address, which would be requested again otherwise.
    const deliveryContext = context?.intent === 'delivery' && context;
    await auth.setContext({ ...deliveryContext, intent: context?.intent || config.defaultShoppingContext });
  };
  // If the server rejects the context, the cart opens the shopping selector.
  await restoreContext().catch(() => auth.updateLocalUser({ context: user.context }));
  await anonymousIdService.updateBackendId();
  rootScope.broadcast('auth', 'userLoggedIn');
  auth.sendLoggedInMessage();
  if (isSocialLogin || !router.globals.current.name) return;
  // Keeps the login dialog, which closes itself when the login resolves.
  const isReloaded = await succeeds(rootScope.reloadState({}, true));
  rootScope.broadcast('auth', isReloaded ? 'postUserLoggedInStateReload' : 'postUserLoggedInNoStateReload', reload);
}

/**
 * If another device is editing a placed order, the server has added the guest's items to that order. Takes them out and
 * adds them to the regular cart after the edit.
 */
async function moveToRegularCart(services: Services, items: readonly CartItem[]) {
  const { cartStoreService, errorModalService, get, legacyStorage, modals, redirectService, router } = services;
  await fetchOptional(() => cartStoreService.getShoppingList(true));
  if (!cartStoreService.fields?.order || !items.length) return;
  // A checkout would now submit the order edit instead of the guest's items.
  if (redirectService.redirectsTo('main.checkout')) redirectService.clear();
  if (legacyStorage.getItem(LOGIN_CONTEXT_KEY) === LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT)
    legacyStorage.removeItem(LOGIN_CONTEXT_KEY);
  const additions = items.map(getAddition);
  get(SetAsideChanges).add(additions);
  await succeeds(get(OrderEditMode).moveMisdirectedItems(additions, 'regularCart'));
  // Shows the message after the next transition, which closes open dialogs.
  const showMessage = () => void (modals.dialogs.length || errorModalService.showMessage(flowTexts.comesLater));
  router.transitionService.onSuccess({}, showMessage, { invokeLimit: 1 });
}

const getMode = ({ context }: Partial<User> = {}) =>
  context?.shopping_mode === 'catering' ? 'catering' : context?.intent;

/** True if the login is part of a checkout. */
const isCheckingOut = (services: Services) =>
  isOnCheckoutPage(services) ||
  services.registrationService.loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT ||
  services.redirectService.redirectsTo('main.checkout');

/**
 * Keeps the guest's store, shopping mode and delivery address, because a change would go unnoticed during a checkout.
 */
async function keepGuestContext(services: Services, guestItems: readonly CartItem[], previous: User | undefined) {
  const { auth, config } = services;
  const { context = {}, has_changed_store, store } = previous ?? {};
  const chosen = getMode(previous);
  const intent = chosen || auth.getContext().intent || config.defaultShoppingContext;
  const isDelivery = chosen === 'delivery';
  // The default store may be preset instead of selected.
  const isStoreChosen = store && (has_changed_store || isDelivery || !sameId(store.id, config.defaultStoreID));
  // The default mode is also set if the guest dismisses the shopping selector. It then replaces the account's mode only
  // in a checkout.
  const isModeChosen = chosen && (chosen !== config.defaultShoppingContext || isCheckingOut(services));
  const isChosen = isStoreChosen || isModeChosen;
  if (isStoreChosen && !sameId(store.id, auth.getStore()))
    await switchToGuestStore(services, guestItems, store, intent);
  if (isChosen || !auth.getContext().intent)
    await auth.setContext({ ...(isDelivery && context), intent, ...(isStoreChosen && { storeNumber: store.id }) });
  if (!isStoreChosen) reportUnavailableItems(services, guestItems);
}

export async function detectLogin({ anonymousIdService, auth, rootScope }: Services) {
  const previous = auth.user;
  const user = await auth.fetch();
  if (user.status === previous?.status && !isOtherShopper(previous, user)) return;
  await anonymousIdService.updateBackendId();
  rootScope.broadcast('auth', 'userLoggedIn');
  auth.sendLoggedInMessage(user);
  await rootScope.reloadState();
}
