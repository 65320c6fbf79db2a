import { makeAutoObservable } from 'mobx';
import { isRejected } from '../../../platform/http/apiFailure';
import type { Query } from '../../../platform/http/path';
import { getErrorText } from '../../../shared/forms/errorText';
import { normalizePostalCode } from '../../../shared/forms/postalCode';
import type { Store } from '../../../shared/records/store';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { isUnsupportedPostalCode } from '../addressRules/addressRules';
import { confirmPrescriptionRemoval } from './prescriptionWarnings';
import { updateDeliveryStore } from './saveChoice';
import type { SelectorFrame } from './selectorFrame';
import { texts } from './texts';

/** Finds the store that delivers to an address. For other modes, it lists the stores. */
export class StoreSearch {
  stores: readonly Store[] | null = null;
  loading = false;
  /** Postal code from the input or the selected address. */
  postalCode = '';
  selectedAddress: UserAddress | undefined = undefined;
  /** Banners that deliver to the address, if there are several to choose from. */
  availableBannerSlugs: readonly string[] = [];
  pickedBanner: string | undefined = undefined;
  private deliveryAddress: UserAddress = {};
  /** True after a submit without a selected address: the next selection submits the form. */
  private submitsOnAddressChoice = false;

  constructor(
    private readonly services: Services,
    private readonly frame: SelectorFrame,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get requireFullAddress() {
    return Boolean(this.services.config.shoppingContextProcess.delivery?.requireFullAddress);
  }

  setPostalCode(text: string) {
    this.postalCode = text;
  }

  /** Fetches the stores for the view without a map. */
  async listStores() {
    const { shoppingContextService, storesService } = this.services;
    const offered = { pickup: { show_pickup: true }, catering: { show_catering: true }, instore: {}, delivery: {} };
    await this.load(async () => {
      this.stores = await storesService.fetch(offered[shoppingContextService.effectiveMode]);
    });
  }

  /** Submits the form. Prescriptions can't be delivered to another address: they are removed after confirmation. */
  async fetchStoresWithChecks() {
    const { frame, services } = this;
    frame.removesPrescriptions = services.cartService.cartHasRxItem();
    if (frame.removesPrescriptions && !(await confirmPrescriptionRemoval(services, 'Location'))) return frame.close();
    await this.fetchStores(true);
  }

  addressListChosenCallback(address: UserAddress) {
    this.chooseAddress(address);
    return this.fetchStores();
  }

  addressInputChangedCallback() {
    this.postalCode = '';
  }

  addressChosenCallback(address: UserAddress) {
    this.chooseAddress(address);
    if (!this.submitsOnAddressChoice) return;
    this.submitsOnAddressChoice = false;
    void this.fetchStores();
  }

  /** Searches for the selected address or, with `isTyped`, for the postal code in the form. */
  async fetchStores(isTyped = false) {
    const { auth, config, shoppingSelectorService, storesService } = this.services;
    this.stores = null;
    // Without a map, the search is also visible in the stage `bannerSelector`.
    this.frame.setShoppingSelectorStage('storeSelector');
    this.frame.shoppingSelectorErrorMessage = '';
    if (isTyped && this.requireFullAddress) this.submitsOnAddressChoice = !this.postalCode;
    else if (isTyped) this.selectedAddress = { postal_code: this.typedPostalCode };
    if (!this.postalCode || !this.selectedAddress?.postal_code) {
      this.frame.setShoppingSelectorErrorMessage(shoppingSelectorService.deliveryPlaceMessage);
      return;
    }
    const address = { ...this.selectedAddress };
    await this.load(async () => {
      const { items, is_tl_retailer } = await storesService.fetchBanners(auth.getUrlParamsFromAddress(address));
      const [first] = items;
      if (is_tl_retailer === false) await this.selectFirstStore(address);
      else if (!first) this.showNoDelivery(address);
      else if (items.length === 1 || config.multipleBanners.enableNonTabulatedView)
        await this.selectFirstStore(address, { retailer_slug: first });
      else {
        this.setDeliveryBannersAndAddress(items, address);
        this.frame.setShoppingSelectorStage('bannerSelector');
      }
    });
  }

  /** Fetches the banners for the saved address, if the selector opens with the stage `bannerSelector`. */
  async fetchBanners() {
    const { auth, storesService } = this.services;
    const address = auth.getAddressFromContext();
    const query = { ...auth.getUrlParamsFromAddress(address), show_delivery: true };
    await this.load(async () =>
      this.setDeliveryBannersAndAddress((await storesService.fetchBanners(query)).items, address),
    );
  }

  private setDeliveryBannersAndAddress(slugs: readonly string[], address: UserAddress) {
    this.availableBannerSlugs = slugs;
    this.deliveryAddress = address;
  }

  async bannerSelectedFromBannerList(slug: string) {
    if (this.loading) return;
    const { storesService } = this.services;
    const address = this.deliveryAddress;
    const query = { delivery_postal_code: address.postal_code, retailer_slug: slug, show_delivery: true };
    this.pickedBanner = slug;
    await this.load(async () => {
      const [store] = await storesService.fetch(query);
      if (store) await updateDeliveryStore(this.services, this.frame, store, address);
      else this.frame.setShoppingSelectorErrorMessage(texts.deliveryUnavailableAtAddress);
    });
    this.pickedBanner = undefined;
  }

  /** The normalized postal code, or an empty string if invalid. */
  private get typedPostalCode() {
    const code = normalizePostalCode(this.postalCode);
    const pattern = new RegExp(this.services.config.postalCodePattern);
    return pattern.test(code) || pattern.test(this.postalCode) ? code : '';
  }

  private chooseAddress(address: UserAddress) {
    this.selectedAddress = address;
    this.postalCode = address.postal_code ?? '';
  }

  /** Selects the first store that delivers to the address. */
  private async selectFirstStore(address: UserAddress, query: Query = {}) {
    const { auth, storesService } = this.services;
    const place = auth.getUrlParamsFromAddress(address, auth.user?.status === 'trial');
    const [store] = await storesService.fetch({ ...query, ...place, show_delivery: true }).catch((failure) => {
      if (!isRejected(failure)) throw failure;
      // The server may reject a place that no store delivers to.
      return [];
    });
    if (store) await updateDeliveryStore(this.services, this.frame, store, address);
    else this.showNoDelivery(address);
  }

  private showNoDelivery({ address1, city, postal_code }: UserAddress) {
    const { config, errorModalService, lang } = this.services;
    const { unsupportedPostalCodeErrorMsg, wereSorryPostalCode } = texts;
    const isUnsupported = config.enableUnsupportedPostalCodeCheck && isUnsupportedPostalCode(postal_code ?? '');
    const searchedPostalCode = [address1, city, postal_code].filter(Boolean).join(', ');
    this.postalCode = '';
    this.frame.setShoppingSelectorErrorMessage(
      isUnsupported ? unsupportedPostalCodeErrorMsg : lang.template(wereSorryPostalCode, { searchedPostalCode }),
    );
    if (!isUnsupported) return;
    this.frame.dismiss();
    errorModalService.openCustom(
      () => import('./UnsupportedPostalCodeDialog').then((code) => code.UnsupportedPostalCodeDialog),
      {},
    );
  }

  /** Sets `loading` until the request ends. Shows an error message if it fails. */
  private async load(request: () => Promise<void>) {
    this.loading = true;
    try {
      await request();
    } catch (failure) {
      this.frame.setShoppingSelectorErrorMessage(getErrorText(failure));
    } finally {
      this.loading = false;
    }
  }
}
