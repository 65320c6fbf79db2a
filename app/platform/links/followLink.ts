import type { Services } from '../../shell/services';
import { fetchOptional } from '../http/fetchOptional';
import { determineOverride } from './determineOverride';
import type { OverridePayload } from './userOverridesService';

/** What has to change in the user's record; nothing when the link can't be followed. */
export async function payloadOf(services: Services): Promise<OverridePayload> {
  const { auth, userOverridesService } = services;
  const { confirmContext, enterLocation, request } = userOverridesService;
  const { user } = auth;
  try {
    const newStoreId = request.newStoreId ?? (await storeByExternalId(services, request.newExternalStoreId));
    const determined = await determineOverride(services, { ...request, newStoreId }, user);
    const isAsked = confirmContext || enterLocation;
    userOverridesService.openToStoreSelectorStep = isAsked ? undefined : determined.shoppingSelectorStep;
    return determined.overridePayload;
  } catch (error) {
    console.error('None of the user overrides provided in URL could be performed.', error);
    return {};
  }
}

async function storeByExternalId({ storesService }: Services, id?: string) {
  if (!id) return undefined;
  const store = (await storesService.fetch()).find(({ ext_id }) => String(ext_id) === id);
  if (!store) throw new Error(`There is no store "${id}"`);
  return store.id;
}

export async function updateUser(services: Services) {
  try {
    await changeUser(services);
  } catch (error) {
    console.error('Error updating user with overrides provided in URL:', error);
    services.errorInspector.tell(error);
    throw error;
  }
}

async function changeUser(services: Services) {
  const { auth, cartService, compareCartService, rootScope, router, userOverridesService } = services;
  const isCompared = !userOverridesService.hideCartCompareBeforeOverride;
  const payload = await userOverridesService.getUserOverridePayload();
  if (!Object.keys(payload).length) return;
  // Set again below: a shopper who declines the change has no step to complete.
  const step = userOverridesService.openToStoreSelectorStep;
  userOverridesService.openToStoreSelectorStep = undefined;
  const change = {
    ...(payload.store_id && { store_id: payload.store_id }),
    ...(payload.context?.intent && { fulfillment_type: payload.context.intent }),
  };
  const isAsked = isCompared && Object.keys(change).length > 0;
  await (isAsked ? cartService.fetch() : fetchOptional(() => cartService.fetch(true)));
  // A placed order that is being changed stays where it is.
  if (rootScope.modifyingOrder) return;
  if (isAsked && !(await compareCartService.compareCart(true, 'store', change))) return;
  await auth.update(payload as object);
  userOverridesService.openToStoreSelectorStep = step;
  // Before the first page there is nothing to reload.
  if (router.globals.current.name || router.globals.transition) await rootScope.reloadState();
}

/** Opens the selector for the shopper to confirm what the link has chosen. */
export async function askToConfirm(services: Services) {
  const { auth, cartService, eComLightService, rootScope, shoppingContextService, shoppingSelectorService } = services;
  const { userOverridesService } = services;
  const { confirmContext, enterLocation, request, updating } = userOverridesService;
  if (!confirmContext && !enterLocation) return;
  if (request.newContext === 'pickup' && cartService.cartHasRxItem()) return;
  userOverridesService.confirmContext = false;
  userOverridesService.enterLocation = false;
  // The selector reads the user's record, which is being changed.
  await updating?.catch(() => {});
  if (rootScope.modifyingOrder) return;
  const mode = auth.getCurrentShoppingMode();
  shoppingContextService.setSelectedFulfillmentType(mode);
  if (mode === 'catering') eComLightService.setMode(true);
  void shoppingSelectorService.open(confirmContext ? 'shoppingContext' : 'storeSelector');
}
