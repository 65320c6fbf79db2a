import type { Services } from '../../../shell/services';

/** Suggests groceries to shoppers who come from the pharmacy with a prescription order. */
export class RxUpSellService {
  /** True from a login via the pharmacy until the dialog was shown. */
  private rxSSO = false;

  constructor(private readonly services: Services) {}

  fromRxSSO(isFromPharmacy: boolean) {
    this.rxSSO = isFromPharmacy;
  }

  /** Resolves when the dialog is closed, or immediately if it isn't shown. */
  async open(): Promise<void> {
    const { config, modals } = this.services;
    if (!config.enableRxUpsellModal || !this.rxSSO || !window.kovraLoaded) return;
    this.rxSSO = false;
    const load = () => import('./RxUpsellDialog').then((code) => code.RxUpsellModal);
    await modals.open(load, {}, { backdrop: 'static', windowClass: 'rx-upsell' }).closed;
  }
}
