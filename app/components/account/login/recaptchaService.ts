import { readApiError } from '../../../platform/http/apiFailure';
import type { Services } from '../../../shell/services';
import { requestClientSignature } from './recaptchaApi';
import { texts } from './texts';

export type RecaptchaAction = 'CHECKOUT' | 'LOGIN' | 'REGISTER';

/** Globals shared with the reCAPTCHA script. */
interface ScriptGlobals {
  recaptchaOnLoad?: () => void;
  /** Set by the checkbox that was rendered last. */
  onRecaptchaCheckboxSuccess?: (token: string) => void;
  grecaptcha?: { enterprise: { render(id: string, parameters: { s: string }): unknown; reset(): void } };
}

export interface RecaptchaSetup {
  action: RecaptchaAction;
  onRecaptchaSuccess: (token: string) => void;
  onRecaptchaExpired: () => void;
  onRecaptchaReady?: () => void;
}

const page = window as ScriptGlobals;

/** Bot check of forms with reCAPTCHA. */
export class RecaptchaService {
  private loading: Promise<void> | undefined;

  constructor(private readonly services: Services) {
    this.ready.catch(() => {});
  }

  /**
   * Resolves once the script is loaded, never if the check is disabled. After a failure the next read loads the script
   * again.
   */
  private get ready() {
    this.loading ??= new Promise<void>((resolve, reject) => {
      if (!this.isEnabled()) return;
      page.recaptchaOnLoad = resolve;
      this.services.utilService.loadScript(this.services.config.googleRecaptcha.url).catch(reject);
    }).catch((failure) => {
      this.loading = undefined;
      throw failure;
    });
    return this.loading;
  }

  isEnabled() {
    return this.services.config.googleRecaptcha.enabled;
  }

  /** Renders the checkbox into the element with this id. Shows an error before it rejects. */
  async renderCheckbox(id: string) {
    try {
      await this.ready;
      const { client_signature } = await this.getClientSignature();
      // The form may have been unmounted or have rendered a new checkbox.
      if (document.getElementById(id)) page.grecaptcha?.enterprise.render(id, { s: client_signature });
    } catch (failure) {
      this.showLoadError(failure);
      throw failure;
    }
  }

  private getClientSignature() {
    const callback = getFunctionBody(page.onRecaptchaCheckboxSuccess);
    return requestClientSignature(this.services, { page_url: window.location.href, callback });
  }

  /** Call this after each attempt: a token is valid only once. */
  async resetLastCheckbox() {
    try {
      await this.ready;
      page.grecaptcha?.enterprise.reset();
    } catch (failure) {
      this.showLoadError(failure);
    }
  }

  /** For forms without a checkbox. Resolves once the shopper has checked it, rejects if the dialog is dismissed. */
  openRecaptchaInModal(reCaptchaSetup: RecaptchaSetup): Promise<void> {
    const { errorModalService } = this.services;
    const loadDialog = () => import('./RecaptchaDialog').then((code) => code.RecaptchaDialog);
    return errorModalService.openCustom(loadDialog, { reCaptchaSetup }).result;
  }

  private showLoadError(failure: unknown) {
    const { errorInspector, errorModalService } = this.services;
    if (errorInspector.hasShown(failure)) return;
    void errorModalService.showMessage(readApiError(failure).message || texts.recaptchaLoadError);
  }
}

/** Returns the source code between the outer braces of a function, without whitespace. */
const getFunctionBody = (callback: unknown) =>
  String(callback)
    .replace(/^[^{]*\{|\}[^}]*$/g, '')
    .replace(/\s/g, '');
