import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Query } from '../../../platform/http/path';
import type { ExternalLogin } from '../../../platform/session/authApi';
import { goOnSignedIn } from '../../../platform/session/logIn';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { RedirectTarget } from '../../../platform/session/redirectService';
import { LostCode } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import { openMakerOrder } from '../orders/openMakerOrder';
import { LOGIN_CONTEXT_KEY } from './askToSignIn';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import { hasNativeSignIn, signInNatively } from './nativeSignIn';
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
const KEEP_WINDOWS = { custom: { keepWindows: true } };

/** What the server says to the shopper. */
const messageOf = (failure: unknown) => (failure instanceof ApiFailure ? failure.message : '');

/** Signs shoppers in who have proved elsewhere who they are, and goes on with what they had begun. */
export class SocialSignOnService {
  constructor(private readonly services: Services) {}

  /** What is left to do, by the action that the server names. */
  readonly socialSignOnFlows = {
    registration: (login: ExternalLogin) => {
      this.services.rootScope.isAppLoading = false;
      return this.services.registrationService.open('register', { disableClose: true, socialSignOnData: login });
    },
    link: (login: ExternalLogin) => this.openLinkWindow(login),
    // Its code is at hand: a provider's answer serves once.
    login: (login: ExternalLogin) => goOnSignedIn(this.services, login),
    loyalty: () => this.openLoyaltySignUp(),
  };

  /** Whether the phone app signs in through the provider's own plug-in. */
  shouldUseNativeSdk(provider: string) {
    return Object.hasOwn(this.services.config.socialSignOn.mobileSdkParams, provider) && hasNativeSignIn(provider);
  }

  handleSocialSignOn(provider: string): Promise<unknown> {
    if (!this.shouldUseNativeSdk(provider)) return openExternalAuth(this.services, provider);
    const params = this.services.config.socialSignOn.mobileSdkParams[provider];
    return signInNatively(provider, params, (identifier_data) =>
      this.handleSocialSignOnSuccess({ identifier_polytype: provider, includes_access_token: true, identifier_data }),
    );
  }

  /** Rejects after the shopper has been told what went wrong. */
  async handleSocialSignOnSuccess(request: ExternalLoginRequest): Promise<void> {
    const { auth, authModule, userAnalytics } = this.services;
    userAnalytics.logUserLogin();
    try {
      const login = await authModule.loginExternal(request);
      const { action } = login;
      if (action && Object.hasOwn(this.socialSignOnFlows, action)) await this.socialSignOnFlows[action](login);
    } catch (failure) {
      if (failure instanceof LostCode || (failure instanceof ApiFailure && !failure.status))
        return this.offerRetry(request);
      const authService = auth.getAuthService();
      if (!authService?.handleError) {
        await this.giveUp(failure);
        throw failure;
      }
      await authService.handleError({ errorDescription: messageOf(failure) });
    }
    await this.goOn();
  }

  /** The shopper proves that the account of the same email is theirs too. */
  goToSocialLinkFlow(login: ExternalLogin) {
    const social_accounts = login.user?.social_accounts?.map((account) => ({ ...account, status: true }));
    return this.openLinkWindow({ ...login, user: { ...login.user, social_accounts } });
  }

  private openLinkWindow(login: ExternalLogin): Promise<{ linked: boolean }> {
    const { config, modals, rootScope } = this.services;
    rootScope.isAppLoading = false;
    return modals.open(
      () => import('./LinkAccountWindow').then((code) => code.LinkAccountWindow),
      { login },
      { backdrop: 'static', label: config.socialSignOn.link.headerText },
    ).result;
  }

  /** It may leave the page: what waits for this sign-in waits for that one too. */
  private openLoyaltySignUp() {
    const { legacyStorage, redirectService, registrationService } = this.services;
    redirectService.wanted = legacyStorage.getItem<RedirectTarget>('redirectUrl') ?? HOME;
    const loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY) ?? undefined;
    return registrationService.open('loyalty', { loginContext });
  }

  /** The connection was lost. The provider has done its part: nobody needs to go there again. */
  private async offerRetry(request: ExternalLoginRequest) {
    const { errorInspector, rootScope, router } = this.services;
    let retry: Promise<void> | undefined;
    rootScope.isAppLoading = false;
    await errorInspector.showLostConnection(() => {
      rootScope.isAppLoading = true;
      retry = this.handleSocialSignOnSuccess(request);
      return retry;
    });
    if (!retry) await router.stateService.go(HOME.state, {}, KEEP_WINDOWS);
  }

  private async giveUp(failure: unknown) {
    const { errorInspector, errorModalService, rootScope, router } = this.services;
    const { backToHome, defaultErrorMessage } = texts;
    rootScope.isAppLoading = false;
    // Whoever has closed a window, or asked for a new password in it, knows why nothing comes of it.
    if (failure instanceof Error && !errorInspector.hasShown(failure))
      await errorModalService.open(messageOf(failure) || defaultErrorMessage, backToHome).catch(() => {});
    await router.stateService.go(HOME.state, {}, KEEP_WINDOWS);
  }

  /** Back to the page that asked for the sign-in, and on to the maker's pages if the shopper was on the way there. */
  private async goOn() {
    const { legacyStorage, redirectService, rootScope, router } = this.services;
    const loginContext = legacyStorage.getItem<LoginContext>(LOGIN_CONTEXT_KEY);
    // A page that can't be entered has been answered for; the shopper needs one all the same.
    await redirectService.loadRedirectUrl(HOME).catch(() => router.stateService.go(HOME.state, {}, KEEP_WINDOWS));
    rootScope.broadcast('auth', 'postUserExternalLoggedIn', loginContext);
    if (loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT)
      void this.leaveFor(() => this.services.get(OneCartService).openCheckout());
    if (loginContext === LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS) {
      const id = String(legacyStorage.getItem('tlOrderId') ?? '');
      const query = legacyStorage.getItem<Query>('tlOrderQuery') ?? {};
      void this.leaveFor(() => openMakerOrder(this.services, id, query));
    }
    for (const key of [LOGIN_CONTEXT_KEY, 'tlOrderId', 'tlOrderQuery']) legacyStorage.removeItem(key);
  }

  /** The page stays covered until it is left. */
  private async leaveFor(handOver: () => Promise<void>) {
    const { errorInspector, errorModalService, errorReporting, rootScope } = this.services;
    rootScope.isAppLoading = true;
    try {
      await handOver();
    } catch (failure) {
      rootScope.isAppLoading = false;
      errorReporting.captureException(failure);
      if (failure instanceof ApiFailure) errorInspector.tell(failure);
      else await errorModalService.open(texts.defaultErrorMessage, texts.ok).catch(() => {});
    }
  }
}
