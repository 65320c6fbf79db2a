/*
 * Gets what the Colpay form needs to create a client: the configuration, a global jQuery and the
 * provider's script, in this order. The script's URL is part of the configuration, so `prepare`
 * stores it in `scriptUrl` before it calls the loader.
 */
import type { PaymentContext } from '../../../../shared/records/payment';
import { semVerDifference } from '../../../../shared/util/text';
import { loadOnce } from '../../../../shell/lazyLoading';
import { CardPayment } from '../cardPayment';
import { createScriptLoader } from '../createScriptLoader';
import type { ColpayClientClass } from './colpayClient';
import * as api from './paymentConfigApi';

declare global {
  interface Window {
    jQuery?: { fn: { jquery: string } };
    $?: unknown;
  }
}

/** Cards entered in the provider's iframe. */
export class ColpayPayment extends CardPayment {
  private scriptUrl = '';
  /**
   * The URL is passed as a function because `scriptUrl` is still empty when this field is set up.
   */
  private readonly loadScript = createScriptLoader<ColpayClientClass>('EprotectIframeClient', () => this.scriptUrl);

  /** Loads the configuration and the script of the provider. */
  async prepare(context?: PaymentContext) {
    const config = await api.fetchConfig(this.services, context);
    if (!config.iFrameJavaScript) throw new Error("The configuration lacks the URL of the provider's script");
    await this.loadJQuery();
    this.scriptUrl = config.iFrameJavaScript;
    return { config, Client: await this.loadScript() };
  }

  /** The provider's script needs a global jQuery. */
  private readonly loadJQuery = loadOnce(async () => {
    const { minJQueryVersion } = this.services.config.colpay;
    // A jQuery that the page already has is kept, even if it is too old; the check below then
    // makes `prepare` fail.
    if (!window.jQuery) {
      const { default: jQuery } = await import('jquery');
      Object.assign(window, { jQuery, $: jQuery });
    }
    const version = window.jQuery?.fn.jquery ?? '';
    if (semVerDifference(version, minJQueryVersion) < 0)
      throw new Error(`jQuery ${minJQueryVersion} is needed, the page has ${version}`);
  });
}
