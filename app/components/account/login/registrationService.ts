import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { ExternalLogin } from '../../../platform/session/authApi';
import type { RedirectTarget } from '../../../platform/session/redirectService';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import type { LoginContext } from './loginContexts';

/** The storefront's own window has the first three; the others are for identity providers. */
export type LoginView = 'login' | 'register' | 'forgot' | 'logout' | 'loyalty';

/** What a sign-in is for, and how the storefront's own window asks for it. */
export interface LoginOptions {
  /** Only a sign-in closes the window. */
  disableClose?: boolean;
  /** The only tab; otherwise there are two. */
  singleView?: LoginView;
  /** Shows in the sign-in form until the next attempt. */
  error?: string;
  /** The shopper has signed in with an outside provider, and signs up here now. */
  socialSignOnData?: ExternalLogin;
  subscriptionCode?: string;
  loginContext?: LoginContext;
  /** Where an identity provider's page leads back to; otherwise to the page that shows, or is on its way. */
  returnTarget?: RedirectTarget;
}

/** The page that can't do without a sign-in. */
export interface LoginPrompt extends Pick<LoginOptions, 'error' | 'loginContext'> {
  state?: string;
  params?: RawParams;
  /** Who doesn't sign in stays where he is instead of going home. */
  keepsPageOnDismiss?: boolean;
}

/** Where every feature asks the shopper to sign in. */
export class RegistrationService {
  /** What was asked for last, or what the window has been turned to since. */
  view: LoginView = 'login';
  /** What the shopper was asked to sign in for last. */
  loginContext: LoginContext | undefined = undefined;
  /** Typed in one form of the window, it stands in the next one too. */
  email = '';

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
      const returnTarget = this.isOnPasswordPage ? { state: 'main.home' } : undefined;
      this.open(view as LoginView, { loginContext: context as LoginContext | undefined, returnTarget }).then(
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
  async open(view: LoginView, options: LoginOptions = {}): Promise<unknown> {
    const { legacyModalService } = this.services;
    legacyModalService.closeOpenModals();
    this.view = view;
    this.loginContext = options.loginContext;
    this.email = '';
    const { requestLogin } = await loadActions(this.services);
    return requestLogin(this.services, view, options);
  }

  /** Asks for a sign-in that a page can't do without, and goes to that page afterwards. */
  async promptLogin(prompt: LoginPrompt): Promise<void> {
    const { promptLogin } = await loadActions(this.services);
    await promptLogin(this.services, prompt);
  }

  /** The server wants a newer sign-in: afterwards the shopper is on the same page again. */
  async promptLoginHere(more: Pick<LoginPrompt, 'loginContext' | 'keepsPageOnDismiss'> = {}) {
    const { current, params } = this.services.router.globals;
    await this.promptLogin({ state: current.name, params: { ...params }, error: texts.loginToContinue, ...more });
  }

  /** Turns the window to another of its views. */
  setView(view: LoginView) {
    const { userAnalytics } = this.services;
    if (this.view === 'register') userAnalytics.logUserRegistrationExit();
    if (view === 'register') userAnalytics.logUserRegistrationStart();
    this.view = view;
  }

  /** Back to the page that asked for the sign-in, or to the current one as a registered shopper sees it. */
  async continueAfterRegistration() {
    const { continueAfterRegistration } = await loadActions(this.services);
    await continueAfterRegistration(this.services);
  }

  /** Its link can be used only once. */
  private get isOnPasswordPage() {
    return this.services.router.globals.current.name === 'main.changePassword';
  }

  private async leavePasswordPage() {
    if (this.isOnPasswordPage) await this.services.router.stateService.go('main.home', {}, { location: 'replace' });
  }
}
