/*
 * Holds what a link asks for while the user's record is being changed. `parseOverrideParams` has
 * to run first, since the lazily loaded actions read the request and flags from this service. The
 * pending change is kept in `updating`, which the confirmation awaits before it opens the
 * selector. A step the shopper still has to complete is left in `openToStoreSelectorStep`.
 */
import type { Id } from '../../shared/records/common';
import type { ShoppingMode, UserContext } from '../../shared/records/user';
import { loadActions } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';

export interface OverrideRequest {
  newContext?: string;
  newStoreId?: Id;
  newZip?: string;
  /** The retailer's id of the store (`ext_id`). */
  newExternalStoreId?: string;
}

/** Body for `PATCH /user`. `null` clears a value. */
export interface OverridePayload {
  store_id?: Id | null;
  context?: Partial<UserContext>;
}

/**
 * Catering is stored as intent `pickup` with shopping mode `catering`; other modes use the same
 * value twice.
 */
export const contextForMode = (mode: ShoppingMode): UserContext => ({
  intent: mode === 'catering' ? 'pickup' : mode,
  shopping_mode: mode,
});

/** Applies store, shopping mode and postal code from URL parameters. */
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

  confirmContext = false;
  enterLocation = false;
  openToStoreSelectorStep: 'shoppingContext' | 'storeSelector' | undefined;

  request: OverrideRequest = {};
  hideCartCompareBeforeOverride = false;
  /** The pending update of the user. */
  updating: Promise<void> | undefined;

  constructor(private readonly services: Services) {}

  parseOverrideParams(params: Record<string, string | null | undefined>) {
    const { forceStoreId } = this.services.config;
    // Any non-empty value counts here, even `0`, whereas the next two flags need exactly `true`.
    this.hideCartCompareBeforeOverride = Boolean(params.hide_cart_compare_on_arrival);
    this.confirmContext = params.confirm_context === 'true';
    this.enterLocation = params.enter_location === 'true';
    // A forced store beats `b2b_store`, which beats `store_id`. Text such as `abc` becomes NaN and
    // then `undefined`, so the external id is tried instead.
    this.request = {
      newContext: params.shopping_context || undefined,
      newStoreId: Number(forceStoreId || params.b2b_store || params.store_id) || undefined,
      newZip: params.delivery_zip || undefined,
      newExternalStoreId: params.store || undefined,
    };
  }

  updateExistingUserWithOverrides(): Promise<void> {
    this.updating = loadActions(this.services).then((code) => code.applyOverrides(this.services));
    return this.updating;
  }

  openShoppingSelectorAfterOverride() {
    void this.services.shoppingSelectorService.open(this.openToStoreSelectorStep);
    this.openToStoreSelectorStep = undefined;
  }

  /** Opens the selector for `confirm_context` and `enter_location`. Called after each navigation. */
  async openConfirmation() {
    // Returning early spares ordinary navigations from loading the actions.
    if (!this.confirmContext && !this.enterLocation) return;
    // If loading fails, the flags stay set and a later call can try again.
    const code = await loadActions(this.services).catch(() => undefined);
    await code?.openConfirmation(this.services);
  }
}
