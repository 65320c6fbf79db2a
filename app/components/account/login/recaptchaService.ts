import { readApiError } from '../../../platform/http/apiFailure';
import type { DialogHandle } from '../../../shared/modals/modals';
import type { RecaptchaAction } from '../../../shell/bus/constants';
import type { Services } from '../../../shell/services';
import { requestClientSignature } from './recaptchaApi';
import { texts } from './texts';

/** What the outside script and the page know of each other. */
interface ScriptGlobals {
  recaptchaOnLoad?: () => void;
  /** Set by the box that was made last. */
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

/** The outside service's check that a person fills in a form. */
export class RecaptchaService {
  private loading: Promise<void> | undefined;
  private dialog: DialogHandle<void> | undefined;

  constructor(private readonly services: Services) {
    this.ready.catch(() => {});
  }

  /** Never settles where the check is switched off. A script that couldn't be had is asked for again. */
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

  isPaymentsEnabled() {
    return this.services.config.googleRecaptcha.paymentsEnabled;
  }

  /** Draws the box into the element of that id. Rejects after the shopper has been told that it can't be drawn. */
  async renderCheckbox(id: string) {
    try {
      await this.ready;
      const { client_signature } = await this.getClientSignature();
      // The form may have gone meanwhile, or its box been drawn anew.
      if (document.getElementById(id)) page.grecaptcha?.enterprise.render(id, { s: client_signature });
    } catch (failure) {
      this.showLoadError(failure);
      throw failure;
    }
  }

  getClientSignature() {
    const callback = getFunctionBody(page.onRecaptchaCheckboxSuccess);
    return requestClientSignature(this.services, { page_url: window.location.href, callback });
  }

  /** A token can be used only once: the shopper ticks the box again. */
  async resetLastCheckbox() {
    try {
      await this.ready;
      page.grecaptcha?.enterprise.reset();
    } catch (failure) {
      this.showLoadError(failure);
    }
  }

  /** For a form without room for the box. Resolves once the shopper has ticked it, rejects when the window is dismissed. */
  openRecaptchaInModal(reCaptchaSetup: RecaptchaSetup): Promise<void> {
    this.dialog = this.services.errorModalService.openCustom(
      () => import('./RecaptchaDialog').then((code) => code.RecaptchaDialog),
      { reCaptchaSetup },
    );
    return this.dialog.result;
  }

  closeRecaptchaInModal() {
    this.dialog?.dismiss();
    this.dialog = undefined;
  }

  private showLoadError(failure: unknown) {
    const { errorInspector, errorModalService } = this.services;
    if (errorInspector.hasShown(failure)) return;
    void errorModalService.showMessage(readApiError(failure).message || texts.recaptchaLoadError);
  }
}

/** The text of a function between its outer braces, without white space. */
const getFunctionBody = (callback: unknown) =>
  String(callback)
    .replace(/^[^{]*\{|\}[^}]*$/g, '')
    .replace(/\s/g, '');
