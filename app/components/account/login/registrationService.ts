import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { ExternalLogin } from '../../../platform/session/authApi';
import type { RedirectTarget } from '../../../platform/session/redirectService';
import { succeeds } from '../../../shared/util/succeeds';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';

/** The storefront's own dialog has the first three views. The others are for identity providers. */
export type LoginView = 'login' | 'register' | 'forgot' | 'logout' | 'loyalty';

/** Purpose of a login, and options for the storefront's own dialog. */
export interface LoginOptions {
  /** The dialog can't be dismissed. */
  disableClose?: boolean;
  /** The only tab. By default login and registration are shown. */
  singleView?: LoginView;
  /** Shown in the login form until the next attempt. */
  error?: string;
  /** The external login that this registration completes. */
  socialSignOnData?: ExternalLogin;
  subscriptionCode?: string;
  loginContext?: LoginContext;
  /** Redirect target after a login at an identity provider. Default: the pending or current page. */
  returnTarget?: RedirectTarget;
}

/** A login that a page requires. */
export interface LoginPrompt extends Pick<LoginOptions, 'error' | 'loginContext'> {
  state?: string;
  params?: RawParams;
  /** Stays on the current page if the login is dismissed, instead of going to the home page. */
  keepsPageOnDismiss?: boolean;
}

/** Opens login and registration for all features. */
export class RegistrationService {
  /** The current view of the dialog, or the last requested one. */
  view: LoginView = 'login';
  /** Purpose of the last requested login. */
  loginContext: LoginContext | undefined = undefined;
  /** Shared by the forms of the dialog. */
  email = '';

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Listens for requests of host pages to open the login. */
  start() {
    this.services.kovraCommService.listen(EventType.OPENLOGINREGISTERMODAL, ({ data: { payload } }) => {
      const view = payload ? payload.targetScreen : 'login';
      if (view === 'login' || view === 'register') this.open(view).catch(() => {});
    });
  }

  hasOptionalAuthService() {
    return Boolean(this.services.auth.getAuthService());
  }

  /**
   * Resolves once the shopper has logged in, rejects if the dialog is dismissed. A login at an identity provider
   * unloads the page in a browser: the next step must be stored, and `loginContext` identifies it.
   */
  async open(view: LoginView, options: LoginOptions = {}): Promise<unknown> {
    this.services.modals.dismissAll();
    this.view = view;
    this.loginContext = options.loginContext;
    this.email = '';
    const { requestLogin } = await loadActions(this.services);
    return requestLogin(this.services, view, options);
  }

  /** Opens the login that a page requires, and enters the page afterwards. */
  async promptLogin(prompt: LoginPrompt): Promise<void> {
    const { promptLogin } = await loadActions(this.services);
    await promptLogin(this.services, prompt);
  }

  /** For responses that require a new login. Returns to the current page afterwards. */
  async promptLoginHere(options: Pick<LoginPrompt, 'loginContext' | 'keepsPageOnDismiss'> = {}) {
    const { current, params } = this.services.router.globals;
    await this.promptLogin({ state: current.name, params: { ...params }, error: texts.loginToContinue, ...options });
  }

  /** Switches the view of the dialog. */
  setView(view: LoginView) {
    const { userAnalytics } = this.services;
    if (this.view === 'register') userAnalytics.logUserRegistrationExit();
    if (view === 'register') userAnalytics.logUserRegistrationStart();
    this.view = view;
  }

  /** Returns to the page that required the login, else reloads the current one for the registered user. */
  async continueAfterRegistration() {
    const { continueAfterRegistration } = await loadActions(this.services);
    await continueAfterRegistration(this.services);
  }

  /** Opens the login for the header's button. A login on the page for a new password, whose link is used up, leaves it. */
  async openFromHeader() {
    const { router } = this.services;
    const isOnPasswordPage = () => router.globals.current.name === 'main.changePassword';
    const returnTarget = isOnPasswordPage() ? { state: 'main.home' } : undefined;
    const isLoggedIn = await succeeds(
      this.open('login', { loginContext: LOGIN_CONTEXTS.REGISTRATION_DROPDOWN, returnTarget }),
    );
    if (isLoggedIn && isOnPasswordPage()) await router.stateService.go('main.home', {}, { location: 'replace' });
  }
}
