declare module '../../../shell/services' {
  interface Services {
    registrationService: RegistrationService;
  }
}

export type LoginView = 'login' | 'register' | 'forgot' | 'logout' | string;

/** Where every feature asks the shopper to sign in. */
export class RegistrationService {
  async open(
    _view: LoginView,
    _disableClose?: boolean,
    _singleView?: boolean,
    _error?: string,
    _socialSignOnData?: unknown,
    _subscriptionCode?: string,
    _loginContext?: string,
  ): Promise<unknown> {
    return undefined;
  }
  async promptLogin(
    _state?: string,
    _params?: Record<string, unknown>,
    _stayOnCancel?: boolean | string,
    _unused?: unknown,
    _message?: string,
    _loginContext?: string,
  ) {}
  hasOptionalAuthService() {
    return false;
  }
}
