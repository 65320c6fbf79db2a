import type { Store } from '../../../shared/records/store';
import type { ShoppingMode, UserAddress, UserContext } from '../../../shared/records/user';
import { wait } from '../../../shared/util/wait';
import type { Services } from '../../../shell/services';
import { OrderContext } from '../../cart/flows/orderContext';
import { CartListTransferService } from '../../lists/transfer/cartListTransferService';
import type { CartCompareParams } from '../compare/compareCartService';
import { releaseOutdatedTimeslot } from '../model/switchMode';
import { verifyEditedOrder } from '../model/verifyEditedOrder';
import type { SelectorFrame } from './selectorFrame';
import { texts } from './texts';

/** In milliseconds. */
const CHECK_TIMEOUT = 2000;

/** Thrown if the shopper declines the change or closes the selector. */
class ChangeDeclined extends Error {}

/**
 * Shows how the change affects the cart, and offers to transfer items between cart and in-store list. Throws
 * `ChangeDeclined` if the shopper declines or closes the selector.
 */
export async function confirmChange(
  services: Services,
  frame: SelectorFrame,
  params: CartCompareParams,
  mode: ShoppingMode,
) {
  const { auth, cartService, compareCartService, get } = services;
  if (frame.isClosed) throw new ChangeDeclined();
  if (frame.removesPrescriptions) await cartService.removeRxItems();
  const transferData = await compareCartService.compareCart('store', params);
  if (!transferData || frame.isClosed) throw new ChangeDeclined();
  const { intent } = auth.getContext();
  if (!transferData.numTotal || !intent || intent === mode || (intent !== 'instore' && mode !== 'instore')) return;
  frame.setShoppingSelectorStage('cartToListMigration');
  await get(CartListTransferService).initializeTransfer({ initialContext: intent, updatedContext: mode, transferData });
  if (frame.isClosed) throw new ChangeDeclined();
}

/** Saves the store together with the mode selected in the selector. */
export async function updateHomeStore(services: Services, frame: SelectorFrame, store: Store) {
  const { auth, config, eComLightService, router, shoppingContextService } = services;
  const mode = shoppingContextService.effectiveMode;
  const { deliveryPostalCode: delivery_postal_code } = auth.getContext();
  await runStoreChange(frame, store, async () => {
    const params = { store_id: store.id, fulfillment_type: mode, delivery_postal_code };
    await confirmChange(services, frame, params, mode);
    await frame.save(() => saveStoreAndContext(services, frame, store, mode));
    eComLightService.setMode(mode === 'catering');
    const { redirectTo, redirectParams } = config.shoppingSelector[mode];
    if (redirectTo) await router.stateService.go(redirectTo, redirectParams);
    showNextStage(services, frame, mode);
  });
}

/** Saves the delivery address and the store that delivers there. */
export async function updateDeliveryStore(
  services: Services,
  frame: SelectorFrame,
  store: Store,
  address: UserAddress,
) {
  const { auth, shoppingContextService } = services;
  const mode = shoppingContextService.effectiveMode;
  const params: CartCompareParams = {
    ...auth.getUrlParamsFromAddress(address),
    store_id: store.id,
    delivery_address: address,
    fulfillment_type: mode === 'catering' ? 'pickup' : mode,
  };
  const context: UserContext = {
    ...auth.getContextFromAddress(address),
    ...(store.store_banner?.key && { retailer_slug: store.store_banner.key }),
  };
  await runStoreChange(frame, store, async () => {
    await confirmChange(services, frame, params, mode);
    await frame.save(() => saveStoreAndContext(services, frame, store, mode, context));
    showNextStage(services, frame, mode);
  });
}

/** Saves store and context. After a failure it restores both, locally and on the server. */
async function saveStoreAndContext(
  services: Services,
  frame: SelectorFrame,
  store: Store,
  mode: ShoppingMode,
  place: UserContext = {},
) {
  const { analytics, auth, cartService, errorInspector, rootScope } = services;
  if (!auth.user) return frame.close(store);
  const oldStore = auth.getStore();
  const oldContext = auth.getContext();
  const oldMode = auth.getCurrentShoppingMode();
  const isNewStore = store.id !== oldStore;
  const { modifyingOrder: wasEditingOrder } = rootScope;
  // A change of store or mode re-fetches the regular cart anyway, which detects the same conflict.
  const refetchesCart = !wasEditingOrder && (isNewStore || mode !== oldMode);
  if (!refetchesCart && !(await verifyEditedOrder(services)))
    throw new Error('An order edit has started or ended on another device');
  analytics.logSegmentEvent('availability.select_store', { storeid: store.id });
  try {
    await auth.update({ store_id: store.id, has_changed_store: true });
    // `isTemporaryModify` belongs to the device that edits an order: don't overwrite it.
    const { isTemporaryModify: _, ...known } = auth.getContext();
    const context = { ...known, ...place, storeNumber: store.id, intent: mode };
    const saving = auth.setContext({ ...context, ...(mode !== 'delivery' && { deliveryPostalCode: '' }) });
    auth.sendUserUpdatedStore();
    await saving;
  } catch (failure) {
    const restore = async () => {
      if (isNewStore && oldStore && auth.getStore() === store.id) {
        await auth.update({ store_id: oldStore }).catch(() => {});
        auth.sendUserUpdatedStore();
      }
      auth.updateLocalUser({ context: oldContext });
    };
    const restored = restore();
    const isRetried = await errorInspector.askToRetry(failure);
    if (!isRetried) errorInspector.showError(failure);
    await restored;
    if (!isRetried) throw failure;
    return saveStoreAndContext(services, frame, store, mode, place);
  }
  const hasNewPostalCode =
    mode === 'delivery' && oldContext.deliveryPostalCode !== auth.getContext().deliveryPostalCode;
  releaseOutdatedTimeslot(services, oldMode, wasEditingOrder && (isNewStore || mode !== oldMode || hasNewPostalCode));
  auth.sendAvailableStoreContexts();
  const checkEditedOrder = async () => {
    // The change of context has started this request.
    await cartService.cartFetchPromise;
    if (rootScope.modifyingOrder && !wasEditingOrder) await restoreOrderContext(services);
  };
  // A slow check continues after the selector has closed.
  await Promise.race([checkEditedOrder(), wait(CHECK_TIMEOUT)]);
}

/**
 * Handles an order edit that another device started during the request: the new store was applied to the order instead
 * of the regular cart. Restores the order's context.
 */
async function restoreOrderContext({ auth, cartStoreService, errorModalService, get }: Services) {
  const { order } = cartStoreService.fields ?? {};
  if (order) await get(OrderContext).switchToOrder(order, auth.getContext().isTemporaryModify);
  errorModalService.open(texts.orderIsChanged, texts.ok).catch(() => {});
  throw new Error('The store was applied to an edited order');
}

function showNextStage(services: Services, frame: SelectorFrame, mode: ShoppingMode) {
  services.modalOptions.reset();
  if (mode === 'instore' || services.timeslotService.isSkipped(mode)) frame.dismiss();
  else frame.setShoppingSelectorStage('timeslot');
}

/**
 * Runs one change at a time. Closes the selector after a failure, but keeps it open if the shopper declined the change.
 */
async function runStoreChange(frame: SelectorFrame, store: Store, change: () => Promise<void>) {
  if (frame.pickedStore) return;
  frame.pickedStore = store.id;
  try {
    await change();
  } catch (reason) {
    if (reason instanceof ChangeDeclined) return;
    console.info('The selector closes after a failure:', reason);
    frame.close();
  } finally {
    frame.pickedStore = undefined;
  }
}
