/*
 * Carries a session over from guest to signed-in shopper. `logIn` remembers the guest's store and
 * shopping mode, authenticates and hands both on. `goOnSignedIn` fetches the new user, settles
 * store and mode, and only then announces the login and reloads the page. `findSignedIn` covers a
 * status that changed without a login here.
 */
import { sameId } from '../../shared/records/common';
import type { Intent, User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { readApiError } from '../http/apiFailure';
import type { BotCheck } from './authApi';
import { texts } from './texts';

const isInCheckout = ({ router }: Services) => Boolean(router.globals.$current.includes['main.checkout']);

export async function logIn(
  services: Services,
  identifier: string,
  password: string,
  socialAccount?: object,
  reload?: unknown,
  recaptcha?: BotCheck,
) {
  const { auth, authModule, lang } = services;
  // Read before the login, after which `auth.user` may be the account with its own store and
  // context.
  const { store, context } = auth.user ?? {};
  // While this is set, `followPlace` does not react to the changing store, so the checkout page is
  // not entered again halfway through.
  auth.isLoggingInDuringCheckout = isInCheckout(services);
  try {
    await authModule.login(identifier, password, socialAccount, recaptcha);
    await auth.handlePostLogin(Boolean(socialAccount), reload, store, context?.intent);
  } catch (failure) {
    const { error, message } = readApiError(failure);
    // Throws a text for display, not an `Error`: the translation of the error code if there is
    // one, then the server's message, then the default.
    throw (error && lang.getErrorMessage(error)) || message || texts.defaultErrorMessage;
  } finally {
    auth.isLoggingInDuringCheckout = false;
  }
}

export async function goOnSignedIn(
  services: Services,
  isSocialLogin?: unknown,
  reload?: unknown,
  previousStore?: User['store'],
  previousIntent?: Intent | null,
) {
  const { anonymousIdService, auth, config, rootScope, router } = services;
  const user = await auth.fetch();
  // What the guest chose wins over the account's saved mode, and the configured default comes
  // last: guest `pickup` beats saved `delivery`.
  const intent = previousIntent || user.context?.intent || (config.defaultShoppingContext as Intent);
  if (!isInCheckout(services)) {
    // Outside checkout a saved mode stays as it is; only a missing one is filled in.
    if (!user.context?.intent) await auth.setContext({ intent });
  } else if (previousStore && !sameId(previousStore.id, config.defaultStoreID)) {
    // In checkout the guest's store is kept, unless it is the default one, which the shopper may
    // never have chosen.
    await auth.update({ store_id: previousStore.id });
    await auth.setContext({ intent, storeNumber: previousStore.id });
  } else {
    await auth.setContext({ intent });
  }
  await anonymousIdService.updateBackendId();
  rootScope.broadcast('auth', 'userLoggedIn');
  auth.sendLoggedInMessage();
  // Nothing to reload after a social login or before a first page is open.
  if (isSocialLogin || !router.globals.current.name) return;
  const isReloaded = await rootScope.reloadState().then(
    () => true,
    () => false,
  );
  rootScope.broadcast('auth', isReloaded ? 'postUserLoggedInStateReload' : 'postUserLoggedInNoStateReload', reload);
}

export async function findSignedIn({ anonymousIdService, auth, rootScope }: Services) {
  const status = auth.user?.status;
  const user = await auth.fetch();
  // An unchanged status, such as `trial` again, means nobody has signed in or out, so nothing is
  // announced.
  if (user.status === status) return;
  await anonymousIdService.updateBackendId();
  rootScope.broadcast('auth', 'userLoggedIn');
  auth.sendLoggedInMessage(user);
  await rootScope.reloadState();
}
