declare module '../../../shell/services' {
  interface Services {
    recaptchaService: RecaptchaService;
  }
}

export interface RecaptchaSetup {
  action: 'LOGIN' | 'REGISTER' | 'CHECKOUT';
  onRecaptchaSuccess: (token: string) => void;
  onRecaptchaExpired: () => void;
  onRecaptchaReady?: () => void;
}

/** The outside service's check that a person fills in a form. It isn't connected: no form asks for it. */
export class RecaptchaService {
  isEnabled() {
    return false;
  }
  isPaymentsEnabled() {
    return false;
  }
  /** Draws the check into the element of that id. */
  async renderCheckbox(_id: string) {}
  async resetLastCheckbox() {}
  async openRecaptchaInModal(_setup: RecaptchaSetup) {}
  closeRecaptchaInModal() {}
}
