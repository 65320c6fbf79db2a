import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';

declare module '../../../shell/services' {
  interface Services {
    registrationService: RegistrationService;
  }
}

export type LoginView = 'login' | 'register' | 'forgot' | 'logout' | 'loyalty';

/** Where every feature asks the shopper to sign in. */
export class RegistrationService {
  async open(
    _view: LoginView,
    _disableClose?: boolean,
    _singleView?: LoginView,
    _error?: string,
    _socialSignOnData?: unknown,
    _subscriptionCode?: string,
    _loginContext?: LoginContext,
  ): Promise<unknown> {
    return undefined;
  }
  async promptLogin(
    _state?: string,
    _params?: Record<string, unknown>,
    _stayOnCancel?: boolean | string,
    _unused?: unknown,
    _message?: string,
    _loginContext: LoginContext = LOGIN_CONTEXTS.PROMPT_LOGIN,
  ): Promise<void> {}
  hasOptionalAuthService() {
    return false;
  }
}
