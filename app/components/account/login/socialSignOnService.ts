import { when } from 'mobx';
import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Query } from '../../../platform/http/path';
import type { ExternalLogin } from '../../../platform/session/authApi';
import { isOtherShopper } from '../../../platform/session/authSelectors';
import type { RedirectTarget } from '../../../platform/session/redirectService';
import { sameId } from '../../../shared/records/common';
import type { User } from '../../../shared/records/user';
import { ChunkLoadError } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { goToCheckout } from '../../cart/side/sideCartCheckout';
import { openHostedOrder, showHostedOrderError } from '../orders/openHostedOrder';
import { completeLogin, sendPendingGuestChanges } from './logIn';
import { LOGIN_CONTEXT_KEY, LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import { hasNativeLogin, logInNatively } from './nativeLogin';
import { openExternalAuth } from './openExternalAuth';
import { texts } from './texts';

/** What the server is told of a sign-in at an outside provider. */
interface ExternalLoginRequest {
  identifier_polytype: string;
  identifier_data: object;
  /** The data come from a plug-in of the phone app. */
  includes_access_token?: true;
}

const HOME = { state: 'main.home' };
const KEEP_DIALOGS = { custom: { keepDialogs: true } };

/** What the server says to the shopper. */
const getServerMessage = (failure: unknown) => (failure instanceof ApiFailure ? failure.message : '');

/** Signs shoppers in who have proved elsewhere who they are, and goes on with what they had begun. */
export class SocialSignOnService {
  constructor(private readonly services: Services) {}

  /** What is left to do, by the action that the server names. */
  readonly socialSignOnFlows = {
    registration: (login: ExternalLogin) => {
      const { loginContext } = this.services.registrationService;
      const options = { disableClose: true, socialSignOnData: login, loginContext };
      return this.services.registrationService.open('register', options);
    },
    link: (login: ExternalLogin) => this.openLinkDialog(login),
    // Imported here, not fetched: the provider's code is used up by now, so nothing may fail for a lost file.
    login: (_: ExternalLogin, previousUser?: User) =>
      completeLogin(this.services, { isSocialLogin: true, previousUser }),
    loyalty: () => this.openLoyaltySignUp(),
  };

  /** Whether the phone app signs in through the provider's own plug-in. */
  shouldUseNativeSdk(provider: string) {
    return Object.hasOwn(this.services.config.socialSignOn.mobileSdkParams, provider) && hasNativeLogin(provider);
  }

  handleSocialSignOn(provider: string): Promise<unknown> {
    if (!this.shouldUseNativeSdk(provider)) return openExternalAuth(this.services, provider);
    const params = this.services.config.socialSignOn.mobileSdkParams[provider];
    return logInNatively(provider, params, (identifier_data) =>
      this.handleSocialSignOnSuccess({ identifier_polytype: provider, includes_access_token: true, identifier_data }),
    );
  }

  /** Rejects after the shopper has been told what went wrong. */
  async handleSocialSignOnSuccess(request: ExternalLoginRequest): Promise<void> {
    const { auth, authModule, legacyStorage, registrationService } = this.services;
    registrationService.loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY) ?? undefined;
    await sendPendingGuestChanges(this.services);
    await this.logIn(() => authModule.loginExternal(request), auth.user);
  }

  private async logIn(ask: () => Promise<ExternalLogin>, before: User | undefined): Promise<void> {
    const { auth } = this.services;
    try {
      const login = await ask();
      const { action } = login;
      if (action && Object.hasOwn(this.socialSignOnFlows, action)) await this.socialSignOnFlows[action](login, before);
    } catch (failure) {
      if (failure instanceof ChunkLoadError || (failure instanceof ApiFailure && !failure.status))
        return this.offerRetry(ask, before);
      const authService = auth.getAuthService();
      if (!authService?.handleError) {
        await this.handleFailure(failure);
        throw failure;
      }
      await authService.handleError({ errorDescription: getServerMessage(failure) });
    }
    await this.continueAfterLogin();
    this.showOtherUserNotice(before);
  }

  /** Whom a provider's answer names is known only once he is signed in. */
  private showOtherUserNotice(before: User | undefined) {
    const { auth, errorModalService, lang } = this.services;
    if (!auth.user || !isOtherShopper(before, auth.user)) return;
    const { email, first_name, last_name } = auth.user;
    const name = [first_name, last_name].filter(Boolean).join(' ') || email;
    const message = lang.template(texts.signedInAs, { name });
    const logOut = { onDismiss: () => void auth.logout() };
    errorModalService.open(message, texts.ok, texts.logOut, texts.logIn, false, {}, logOut).catch(() => {});
  }

  /** The shopper proves that the account of the same email is theirs too. */
  goToSocialLinkFlow(login: ExternalLogin) {
    const social_accounts = login.user?.social_accounts?.map((account) => ({ ...account, status: true }));
    return this.openLinkDialog({ ...login, user: { ...login.user, social_accounts } });
  }

  private openLinkDialog(login: ExternalLogin): Promise<{ linked: boolean }> {
    const { config, modals } = this.services;
    return modals.open(
      () => import('./LinkAccountDialog').then((code) => code.LinkAccountDialog),
      { login },
      { backdrop: 'static', label: config.socialSignOn.link.headerText },
    ).result;
  }

  /** It may leave the page, so the target and the reason of this sign-in are handed on to that one. */
  private openLoyaltySignUp() {
    const { legacyStorage, registrationService } = this.services;
    const returnTarget = legacyStorage.getItem<RedirectTarget>('redirectUrl') ?? HOME;
    const loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY) ?? undefined;
    return registrationService.open('loyalty', { loginContext, returnTarget });
  }

  /** The connection was lost: only the server is asked again, not the provider. */
  private async offerRetry(ask: () => Promise<ExternalLogin>, before: User | undefined) {
    const { auth, errorInspector, rootScope, router } = this.services;
    /** When only the answer was lost the shopper is signed in already, and the provider's code is used up. */
    const retryRequest = async (): Promise<ExternalLogin> => {
      const { id, status } = await auth.fetch();
      return status === 'trial' || sameId(id, before?.id) ? ask() : { action: 'login' };
    };
    let retry: Promise<void> | undefined;
    await errorInspector.showConnectionError(() => {
      retry = rootScope.withLoadingBar(this.logIn(retryRequest, before));
      return retry;
    });
    if (!retry) await router.stateService.go(HOME.state, {}, KEEP_DIALOGS);
  }

  private async handleFailure(failure: unknown) {
    const { errorInspector, errorModalService, router } = this.services;
    const { backToHome, defaultErrorMessage } = texts;
    // A reason that is no error is the shopper's own: he has closed the window, or asked for a new password.
    if (failure instanceof Error && !errorInspector.hasShown(failure))
      await errorModalService.open(getServerMessage(failure) || defaultErrorMessage, backToHome).catch(() => {});
    await router.stateService.go(HOME.state, {}, KEEP_DIALOGS);
  }

  /** Back to the page that asked for the sign-in, and on to the maker's pages if the shopper was on the way there. */
  private async continueAfterLogin() {
    const { legacyStorage, redirectService, rootScope, router } = this.services;
    const loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY);
    // Why the page can't be entered has been told; the shopper goes home instead.
    await redirectService.loadRedirectUrl(HOME).catch(() => router.stateService.go(HOME.state, {}, KEEP_DIALOGS));
    rootScope.broadcast('auth', 'postUserExternalLoggedIn', loginContext);
    if (loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT) void rootScope.withLoadingBar(this.goToCheckout());
    if (loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS) {
      const id = String(legacyStorage.getItem('tlOrderId') ?? '');
      const query = legacyStorage.getItem<Query>('tlOrderQuery') ?? {};
      const opening = openHostedOrder(this.services, id, query);
      rootScope.withLoadingBar(opening).catch((failure) => showHostedOrderError(this.services, failure));
    }
    for (const key of [LOGIN_CONTEXT_KEY, 'tlOrderId', 'tlOrderQuery']) legacyStorage.removeItem(key);
  }

  /** The selector asks first when the way of shopping has changed with the sign-in. */
  private async goToCheckout() {
    const { cartService, shoppingSelectorService } = this.services;
    await cartService.cartFetchPromise?.catch(() => {});
    await when(() => !shoppingSelectorService.isShowing());
    await goToCheckout(this.services);
  }
}
