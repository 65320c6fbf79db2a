import type { Services } from '../../shell/services';
import { fetchOptional } from '../http/fetchOptional';
import { determineOverride } from './determineOverride';
import type { OverridePayload } from './userOverridesService';

/** Resolves to the changes for `PATCH /user`: empty if the link is invalid or changes nothing. */
async function buildOverridePayload(services: Services): Promise<OverridePayload> {
  const { auth, userOverridesService } = services;
  const { confirmContext, enterLocation, request } = userOverridesService;
  const { user } = auth;
  if (!Object.values(request).some(Boolean)) return {};
  try {
    const newStoreId = request.newStoreId ?? (await findStoreByExternalId(services, request.newExternalStoreId));
    const determined = await determineOverride(services, { ...request, newStoreId }, user);
    const opensConfirmation = confirmContext || enterLocation;
    userOverridesService.openToStoreSelectorStep = opensConfirmation ? undefined : determined.shoppingSelectorStep;
    return determined.overridePayload;
  } catch (error) {
    console.error('None of the user overrides provided in URL could be performed.', error);
    return {};
  }
}

async function findStoreByExternalId({ storesService }: Services, id?: string) {
  if (!id) return undefined;
  const store = (await storesService.fetch()).find(({ ext_id }) => String(ext_id) === id);
  if (!store) throw new Error(`There is no store "${id}"`);
  return store.id;
}

export async function applyOverrides(services: Services) {
  try {
    await confirmAndUpdateUser(services);
  } catch (error) {
    console.error('Error updating user with overrides provided in URL:', error);
    services.errorInspector.showError(error);
    throw error;
  }
}

async function confirmAndUpdateUser(services: Services) {
  const { auth, cartService, compareCartService, rootScope, router, userOverridesService } = services;
  const comparesCart = !userOverridesService.hideCartCompareBeforeOverride;
  const payload = await buildOverridePayload(services);
  if (!Object.keys(payload).length) return;
  // Restored below, unless the shopper declines the change.
  const step = userOverridesService.openToStoreSelectorStep;
  userOverridesService.openToStoreSelectorStep = undefined;
  const change = {
    ...(payload.store_id && { store_id: payload.store_id }),
    ...(payload.context?.intent && { fulfillment_type: payload.context.intent }),
  };
  const needsConfirmation = comparesCart && Object.keys(change).length > 0;
  await (needsConfirmation ? cartService.fetch() : fetchOptional(() => cartService.fetch(true)));
  // In order edit mode store and shopping mode must not change.
  if (rootScope.modifyingOrder) return;
  if (needsConfirmation && !(await compareCartService.compareCart('store', change))) return;
  await auth.update(payload as object);
  userOverridesService.openToStoreSelectorStep = step;
  // Before the first navigation there is no state to reload.
  if (router.globals.current.name || router.globals.transition) await rootScope.reloadState();
}

/** Opens the shopping selector if the link asks the shopper to confirm its store and mode. */
export async function openConfirmation(services: Services) {
  const { auth, cartService, eComLightService, rootScope, shoppingContextService, shoppingSelectorService } = services;
  const { userOverridesService } = services;
  const { confirmContext, enterLocation, request, updating } = userOverridesService;
  if (!confirmContext && !enterLocation) return;
  if (request.newContext === 'pickup' && cartService.cartHasRxItem()) return;
  userOverridesService.confirmContext = false;
  userOverridesService.enterLocation = false;
  // The selector shows the user's store and mode: wait for the pending update.
  await updating?.catch(() => {});
  if (rootScope.modifyingOrder) return;
  const mode = auth.getCurrentShoppingMode();
  shoppingContextService.setSelectedFulfillmentType(mode);
  if (mode === 'catering') eComLightService.setMode(true);
  void shoppingSelectorService.open(confirmContext ? 'shoppingContext' : 'storeSelector');
}
