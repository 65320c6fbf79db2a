import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { CartListTransferService } from '../../lists/transfer/cartListTransferService';
import { switchMode } from '../model/switchMode';

/**
 * Switches between the catering shop and the regular one. If the cart has items, the shopper is asked about a transfer
 * first and can cancel the switch. Never rejects.
 */
export async function toggleEComLightMode(services: Services) {
  const { auth, cartService, config, get, shoppingContextService, shoppingSelectorService } = services;
  const target = services.eComLightService.toggleTarget;
  if (target === 'catering' && !auth.user?.store?.has_catering) {
    // The current store has no catering: another one must be selected.
    shoppingContextService.setSelectedFulfillmentType(target);
    void shoppingSelectorService.open('storeSelector');
    return;
  }
  const numCustom = cartService.countCustomItems();
  const numTotal = cartService.getAllStoreProductsInCart().length + numCustom;
  try {
    if (numTotal) {
      void shoppingSelectorService.open('cartToListMigration');
      const hasSameFulfillmentType = target === config.eComLight.fulfillmentType;
      shoppingContextService.setSelectedFulfillmentType(hasSameFulfillmentType ? 'catering' : target);
      await get(CartListTransferService).initializeTransfer({
        initialContext: auth.getContext().intent ?? '',
        updatedContext: target,
        transferData: { numCustom, numTotal, numTransferable: 0, transferableProducts: [] },
      });
    }
    await switchTo(services, target);
  } catch {
    shoppingSelectorService.closeModal();
  }
}

async function switchTo(services: Services, mode: ShoppingMode) {
  const { config, router } = services;
  if (!(await switchMode(services, mode))) throw new Error('The shopping mode was not changed');
  const { redirectTo, redirectParams } = config.shoppingSelector.catering;
  const [state, params] = mode === 'catering' && redirectTo ? [redirectTo, redirectParams] : ['main.home', {}];
  await router.stateService.go(state, params, { reload: true });
}
