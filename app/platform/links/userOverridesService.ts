import type { Id } from '../../shared/records/common';
import type { Intent, ShoppingMode, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    userOverridesService: UserOverridesService;
  }
}

/** What a link into the shop asks for. */
export interface OverrideRequest {
  newContext?: string;
  newStoreId?: Id;
  newZip?: string;
}

/** Changes of the user's record; null takes a value away. */
export interface OverridePayload {
  store_id?: Id | null;
  ext_store_id?: string;
  context?: Partial<UserContext>;
}

const getIntent = (mode: ShoppingMode): Intent => (mode === 'catering' ? 'pickup' : mode);
export const getContext = (mode: ShoppingMode) => ({ intent: getIntent(mode), shopping_mode: mode });

/** Links into the shop can say in which store, how and for which postal code the shopper is to shop. */
export class UserOverridesService {
  readonly listOfOverrideParams = [
    'b2b_store',
    'delivery_zip',
    'hide_cart_compare_on_arrival',
    'shopping_context',
    'store',
    'store_id',
    'confirm_context',
    'enter_location',
  ];
  readonly getIntent = getIntent;
  readonly getContext = getContext;

  confirmContext = false;
  enterLocation = false;
  openToStoreSelectorStep: 'shoppingContext' | 'storeSelector' | undefined;

  private request: OverrideRequest = {};
  /** The retailer's own id of the store. */
  private newExternalStoreId: string | undefined;
  private hideCartCompareBeforeOverride = false;
  private updating: Promise<void> | undefined;

  constructor(private readonly services: Services) {}

  parseOverrideParams(params: Record<string, string | null | undefined>) {
    const { forceStoreId } = this.services.config;
    this.hideCartCompareBeforeOverride = Boolean(params.hide_cart_compare_on_arrival);
    this.confirmContext = params.confirm_context === 'true';
    this.enterLocation = params.enter_location === 'true';
    this.newExternalStoreId = params.store || undefined;
    this.request = {
      newContext: params.shopping_context || undefined,
      newStoreId: Number(forceStoreId || params.b2b_store || params.store_id) || undefined,
      newZip: params.delivery_zip || undefined,
    };
  }

  /** What has to change in the user's record; nothing when the link can't be followed. */
  async getUserOverridePayload(): Promise<OverridePayload> {
    const { user } = this.services.auth;
    if (!user && this.newExternalStoreId) return { ext_store_id: this.newExternalStoreId };
    if (!this.newExternalStoreId && !Object.values(this.request).some(Boolean)) return {};
    try {
      const newStoreId = this.request.newStoreId ?? (await this.storeByExternalId());
      const { determineOverride } = await import('./determineOverride');
      const determined = await determineOverride(this.services, { ...this.request, newStoreId }, user);
      const isAsked = this.confirmContext || this.enterLocation;
      this.openToStoreSelectorStep = isAsked ? undefined : determined.shoppingSelectorStep;
      return determined.overridePayload;
    } catch (error) {
      console.error('None of the user overrides provided in URL could be performed.', error);
      return {};
    }
  }

  updateExistingUserWithOverrides(): Promise<void> {
    this.updating = this.updateUser().catch((error) => {
      console.error('Error updating user with overrides provided in URL:', error);
      throw error;
    });
    return this.updating;
  }

  openShoppingSelectorAfterOverride() {
    void this.services.shoppingSelectorService.open(this.openToStoreSelectorStep);
    this.openToStoreSelectorStep = undefined;
  }

  /** Opens the selector for links that want the shopper to confirm; called when a page has shown. */
  async handleContextModalDeepLinks() {
    const { auth, cartService, eComLightService, shoppingContextService, shoppingSelectorService } = this.services;
    const { confirmContext, enterLocation, request } = this;
    if (!confirmContext && !enterLocation) return;
    if (request.newContext === 'pickup' && cartService.cartHasRxItem()) return;
    this.confirmContext = false;
    this.enterLocation = false;
    // The selector starts from what the user's record says.
    await this.updating?.catch(() => {});
    const mode = auth.getCurrentShoppingMode();
    shoppingContextService.setSelectedFulfillmentType(mode);
    if (mode === 'catering') eComLightService.setMode(true);
    void shoppingSelectorService.open(confirmContext ? 'shoppingContext' : 'storeSelector');
  }

  private async storeByExternalId() {
    if (!this.newExternalStoreId) return undefined;
    const { items } = await this.services.rest<{ items: { id: number; ext_id: unknown }[] }>('GET', ['stores']);
    const store = items.find(({ ext_id }) => String(ext_id) === this.newExternalStoreId);
    if (!store) throw new Error(`There is no store "${this.newExternalStoreId}"`);
    return store.id;
  }

  private async updateUser() {
    const { auth, cartService, catalogCategoriesService, compareCartService, rootScope, router } = this.services;
    const isCompared = !this.hideCartCompareBeforeOverride;
    const payload = await this.getUserOverridePayload();
    if (!Object.keys(payload).length) return;
    // Who keeps his old choice has nothing to complete.
    const step = this.openToStoreSelectorStep;
    this.openToStoreSelectorStep = undefined;
    const change = {
      ...(payload.store_id && { store_id: payload.store_id }),
      ...(payload.context?.intent && { fulfillment_type: payload.context.intent }),
    };
    if (isCompared && Object.keys(change).length) {
      await cartService.fetch();
      if (!(await compareCartService.compareCart(true, 'store', change))) return;
    }
    await auth.update(payload as object);
    this.openToStoreSelectorStep = step;
    // The first page is still to come: it will show the new store by itself.
    if (router.globals.current.name || router.globals.transition) await rootScope.reloadState();
    await catalogCategoriesService.fetch(true);
  }
}
