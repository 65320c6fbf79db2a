import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { ExternalAuthService } from '../../../platform/session/auth';
import type { ExternalLogin } from '../../../platform/session/authApi';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';

declare module '../../../shell/services' {
  interface Services {
    registrationService: RegistrationService;
  }
}

/** The storefront's own window has the first three; the others are for identity providers. */
export type LoginView = 'login' | 'register' | 'forgot' | 'logout' | 'loyalty';

export const LOGIN_CONTEXT_KEY = 'loginContext';

/** Where every feature asks the shopper to sign in. */
export class RegistrationService {
  /** What was asked for last, or what the window has been turned to since. */
  view: LoginView = 'login';

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Host pages and other parts of the storefront may ask for it too. */
  start() {
    const { appEventBus, kovraCommService } = this.services;
    kovraCommService.listen(EventType.OPENLOGINREGISTERMODAL, ({ data: { payload } }) => {
      const view = payload ? payload.targetScreen : 'login';
      if (view === 'login' || view === 'register') this.open(view).catch(() => {});
    });
    appEventBus.on('modal-open-registration-login', ({ view, context }) => {
      const [wanted, why] = [view as LoginView, context as LoginContext | undefined];
      this.open(wanted, undefined, undefined, undefined, undefined, undefined, why).then(
        () => this.leavePasswordPage(),
        () => {},
      );
    });
  }

  hasOptionalAuthService() {
    return Boolean(this.services.auth.getAuthService());
  }

  /**
   * Resolves once the shopper has signed in, rejects when the window is dismissed. With an identity provider a browser
   * leaves the page: what is to happen afterwards must be stored, and the login context tells it.
   */
  async open(
    view: LoginView,
    disableClose = false,
    singleView?: LoginView,
    error?: string,
    socialSignOnData?: ExternalLogin,
    subscriptionCode?: string,
    loginContext?: LoginContext,
  ): Promise<unknown> {
    const { auth, config, lang, legacyModalService, legacyStorage, loyaltyOnboardingService, modals, userAnalytics } =
      this.services;
    legacyModalService.closeOpenModals();
    this.view = view;
    const authService = auth.getAuthService();
    if (authService) {
      legacyStorage.setItem(LOGIN_CONTEXT_KEY, loginContext);
      return this.leaveFor(authService, view);
    }
    if (config.enableLoyaltyOnboarding)
      return loyaltyOnboardingService.initOnboarding(view, singleView, error, socialSignOnData, loginContext);
    const { result } = modals.open(
      () => import('./RegistrationWindow').then((code) => code.RegistrationWindow),
      { disableClose, singleView, error, socialSignOnData, subscriptionCode, loginContext },
      {
        keyboard: !disableClose,
        backdrop: disableClose ? 'static' : true,
        label: lang.values.loginOrRegister,
        backToMenu: true,
      },
    );
    result.catch(() => {
      if (this.view === 'register') userAnalytics.logUserRegistrationExit();
    });
    return result;
  }

  /** Whoever doesn't wait for the page that is on its way comes back to that one. */
  private async leaveFor(authService: ExternalAuthService, view: LoginView) {
    const { redirectService, router } = this.services;
    const { transition } = router.globals;
    if (transition) redirectService.wanted ??= { state: transition.to().name, params: transition.params() };
    try {
      return await authService.init(view);
    } finally {
      redirectService.wanted = undefined;
    }
  }

  /** Asks for a sign-in that a page can't do without, and goes to that page afterwards. */
  async promptLogin(
    state?: string,
    params: RawParams = {},
    noHomeOnDismiss?: unknown,
    _unused?: unknown,
    error?: string,
    loginContext: LoginContext = LOGIN_CONTEXTS.PROMPT_LOGIN,
  ): Promise<void> {
    const { redirectService, rootScope, router } = this.services;
    const goHome = () => router.stateService.go('main.home', {}, { reload: true });
    redirectService.wanted = state ? { state, params } : undefined;
    rootScope.isAppLoading = false;
    try {
      await this.open('login', true, 'login', error, undefined, undefined, loginContext);
    } catch {
      if (!noHomeOnDismiss) await goHome();
      return;
    } finally {
      redirectService.wanted = undefined;
    }
    await (state ? router.stateService.go(state, params) : goHome());
  }

  /** Turns the window to another of its views. */
  setView(view: LoginView) {
    const { userAnalytics } = this.services;
    if (this.view === 'register') userAnalytics.logUserRegistrationExit();
    if (view === 'register') userAnalytics.logUserRegistrationStart();
    this.view = view;
  }

  /** Back to the page that asked for the sign-in, or to the current one as a registered shopper sees it. */
  async goOnAfterRegistration() {
    const { config, importTlAccountService, redirectService, rootScope } = this.services;
    const isRedirected = (await redirectService.loadRedirectUrl()) !== false;
    if (!isRedirected) await rootScope.reloadState();
    if (config.tlImportAccount) await importTlAccountService.openModal(LOGIN_CONTEXTS.ON_REGISTRATION);
  }

  /** Its link has served its purpose. */
  private async leavePasswordPage() {
    const { stateService } = this.services.router;
    if (stateService.current.name === 'main.changePassword') await stateService.go('main.home');
  }
}
