import { ApiFailure, isRejected } from '../../../platform/http/apiFailure';
import type { Query } from '../../../platform/http/path';
import { AuthApi, type ExternalLogin } from '../../../platform/session/authApi';
import type { RedirectTarget } from '../../../platform/session/redirectService';
import { isOtherShopper } from '../../../platform/session/userSelectors';
import { sameId } from '../../../shared/records/common';
import type { User } from '../../../shared/records/user';
import { ChunkLoadError } from '../../../shell/lazyLoading';
import { prefetchPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { resumeCheckout } from '../../cart/side/sideCartCheckout';
import { openHostedOrder, showHostedOrderError } from '../orders/openHostedOrder';
import { completeLogin, recoverLostLogin, sendPendingGuestChanges } from './logIn';
import { LOGIN_CONTEXT_KEY, LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import { hasNativeLogin, logInNatively } from './nativeLogin';
import { openExternalAuth } from './openExternalAuth';
import { texts } from './texts';

/** Request body for a login at an external provider. */
interface ExternalLoginRequest {
  identifier_polytype: string;
  identifier_data: object;
  /** Set for logins through a plug-in of the phone app. */
  includes_access_token?: true;
}

const HOME = { state: 'main.home' };
const KEEP_DIALOGS = { custom: { keepDialogs: true } };

const getServerMessage = (failure: unknown) => (failure instanceof ApiFailure ? failure.message : '');

/** Completes logins at external providers and resumes what the shopper was doing before. */
export class SocialSignOnService {
  constructor(private readonly services: Services) {}

  /** Next steps by the `action` of the server's response. */
  private readonly socialSignOnFlows = {
    registration: (login: ExternalLogin) => {
      const { loginContext } = this.services.registrationService;
      const options = { disableClose: true, socialSignOnData: login, loginContext };
      return this.services.registrationService.open('register', options);
    },
    link: (login: ExternalLogin) => this.openLinkDialog(login),
    // Statically imported: the provider's code is already used, so the login must not depend on a lazy-loaded chunk.
    login: (_: ExternalLogin, previousUser?: User) =>
      completeLogin(this.services, { isSocialLogin: true, previousUser }),
    loyalty: () => this.openLoyaltySignUp(),
  };

  /** True if the phone app logs in through the provider's plug-in. */
  private shouldUseNativeSdk(provider: string) {
    return Object.hasOwn(this.services.config.socialSignOn.mobileSdkParams, provider) && hasNativeLogin(provider);
  }

  handleSocialSignOn(provider: string): Promise<unknown> {
    if (!this.shouldUseNativeSdk(provider)) return openExternalAuth(this.services, provider);
    const params = this.services.config.socialSignOn.mobileSdkParams[provider];
    return logInNatively(provider, params, (identifier_data) =>
      this.handleSocialSignOnSuccess({ identifier_polytype: provider, includes_access_token: true, identifier_data }),
    );
  }

  /** Shows an error before it rejects. */
  async handleSocialSignOnSuccess(request: ExternalLoginRequest): Promise<void> {
    const { auth, get, legacyStorage, registrationService } = this.services;
    registrationService.loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY) ?? undefined;
    await sendPendingGuestChanges(this.services);
    const login = this.logIn(() => get(AuthApi).loginExternal(request), auth.user);
    // The page that `continueAfterLogin` opens.
    void prefetchPage(this.services, (legacyStorage.getItem<RedirectTarget>('redirectUrl') ?? HOME).state);
    await login;
  }

  private async logIn(sendLogin: () => Promise<ExternalLogin>, previousUser: User | undefined): Promise<void> {
    const { auth } = this.services;
    try {
      const login = await sendLogin().catch(async (failure): Promise<ExternalLogin> => {
        await recoverLostLogin(this.services, failure);
        return { action: 'login' };
      });
      const { action } = login;
      if (action && Object.hasOwn(this.socialSignOnFlows, action))
        await this.socialSignOnFlows[action](login, previousUser);
    } catch (failure) {
      if (failure instanceof ChunkLoadError || (failure instanceof ApiFailure && !isRejected(failure)))
        return this.offerRetry(sendLogin, previousUser);
      const authService = auth.getAuthService();
      if (!authService?.handleError) {
        await this.handleFailure(failure);
        throw failure;
      }
      await authService.handleError({ errorDescription: getServerMessage(failure) });
    }
    await this.continueAfterLogin();
    this.showOtherUserNotice(previousUser);
  }

  /** Shows who is logged in, if a callback has changed the user, with a button to log out. */
  private showOtherUserNotice(previousUser: User | undefined) {
    const { auth, errorModalService, lang } = this.services;
    if (!auth.user || !isOtherShopper(previousUser, auth.user)) return;
    const { email, first_name, last_name } = auth.user;
    const name = [first_name, last_name].filter(Boolean).join(' ') || email;
    const message = lang.template(texts.signedInAs, { name });
    const logOut = { onDismiss: () => void auth.logout() };
    errorModalService.open(message, texts.ok, texts.logOut, texts.logIn, logOut).catch(() => {});
  }

  /** Opens the dialog that links the external account to an existing account with the same email. */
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

  /** The loyalty registration may unload the page, so it gets the redirect target and the context of this login. */
  private openLoyaltySignUp() {
    const { legacyStorage, registrationService } = this.services;
    const returnTarget = legacyStorage.getItem<RedirectTarget>('redirectUrl') ?? HOME;
    const loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY) ?? undefined;
    return registrationService.open('loyalty', { loginContext, returnTarget });
  }

  /** For a lost connection. Repeats the request to the server, not the login at the provider. */
  private async offerRetry(sendLogin: () => Promise<ExternalLogin>, previousUser: User | undefined) {
    const { auth, errorInspector, rootScope, router } = this.services;
    /** If only the response was lost, the user is already logged in and the provider's code is used. */
    const retryRequest = async (): Promise<ExternalLogin> => {
      const user = await auth.fetch();
      // A guest may keep his id.
      const isLoggedIn =
        user.status !== 'trial' && (previousUser?.status === 'trial' || !sameId(user.id, previousUser?.id));
      return isLoggedIn ? { action: 'login' } : sendLogin();
    };
    const retry = () => rootScope.withLoadingBar(this.logIn(retryRequest, previousUser));
    if (!(await errorInspector.showConnectionError(retry))) await router.stateService.go(HOME.state, {}, KEEP_DIALOGS);
  }

  private async handleFailure(failure: unknown) {
    const { errorInspector, errorModalService, router } = this.services;
    const { backToHome, defaultErrorMessage } = texts;
    // Other reasons are not failures: the shopper has dismissed the dialog or requested a new password.
    if (failure instanceof Error && !errorInspector.hasShown(failure))
      await errorModalService.open(getServerMessage(failure) || defaultErrorMessage, backToHome).catch(() => {});
    await router.stateService.go(HOME.state, {}, KEEP_DIALOGS);
  }

  /** Returns to the page that required the login, and opens the hosted checkout or order status if requested before. */
  private async continueAfterLogin() {
    const { legacyStorage, redirectService, rootScope, router } = this.services;
    const loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY);
    // The error message is already shown.
    await redirectService.loadRedirectUrl(HOME).catch(() => router.stateService.go(HOME.state, {}, KEEP_DIALOGS));
    rootScope.broadcast('auth', 'postUserExternalLoggedIn', loginContext);
    if (loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT)
      void rootScope.withLoadingBar(resumeCheckout(this.services));
    if (loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS) {
      const id = String(legacyStorage.getItem('tlOrderId') ?? '');
      const query = legacyStorage.getItem<Query>('tlOrderQuery') ?? {};
      const opening = openHostedOrder(this.services, id, query);
      rootScope.withLoadingBar(opening).catch((failure) => showHostedOrderError(this.services, failure));
    }
    for (const key of [LOGIN_CONTEXT_KEY, 'tlOrderId', 'tlOrderQuery']) legacyStorage.removeItem(key);
  }
}
