import { createPlatformUrl } from '../../../shell/platformChecks';
import { useServices } from '../../../shell/services';

// Call these hooks in an `observer`, so that it re-renders when the lists change.

/** Returns the list for the current shopping mode, and the URL of its page. */
export function useCartTarget() {
  const { auth, config } = useServices();
  const intent = auth.getContext().intent ?? config.defaultShoppingContext;
  return intent === 'instore'
    ? ({ context: 'list', url: createPlatformUrl(config, '/list/review') } as const)
    : ({ context: 'cart', url: createPlatformUrl(config, '/checkout/cart') } as const);
}

export function useShoppingListSummary(context: 'cart' | 'list') {
  const { cartService, cartStoreService, config, userListStoreService } = useServices();
  const store = context === 'list' ? userListStoreService : cartStoreService;
  const hasAllTypes = config.useMultiContextCart;
  const total =
    hasAllTypes && context === 'cart'
      ? store.getShoppingListTotalForAllTypes()
      : store.getShoppingListTotalForCurrentType();
  return {
    count: store.countItems(hasAllTypes ? undefined : cartService.getCurrentCartType()),
    total: total || 0,
    isUpdating: store.isShoppingListUpdating,
  };
}
