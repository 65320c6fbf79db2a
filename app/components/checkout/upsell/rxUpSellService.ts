import type { Services } from '../../../shell/services';

/** Offers groceries to who comes from the pharmacy with a prescription in the cart. */
export class RxUpSellService {
  /** The last sign-on came from the pharmacy, and the shopper hasn't been asked since. */
  private rxSSO = false;

  constructor(private readonly services: Services) {}

  fromRxSSO(isFromPharmacy: boolean) {
    this.rxSSO = isFromPharmacy;
  }

  /** Settles when the shopper has answered, and at once when he isn't asked. */
  async open(): Promise<void> {
    const { config, modals } = this.services;
    if (!config.enableRxUpsellModal || !this.rxSSO || !window.kovraLoaded) return;
    this.rxSSO = false;
    const load = () => import('./RxUpsellDialog').then((code) => code.RxUpsellModal);
    await modals.open(load, {}, { backdrop: 'static', windowClass: 'rx-upsell' }).closed;
  }
}
