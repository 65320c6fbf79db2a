import { createPlatformUrl } from '../../../shell/platformChecks';
import { useServices } from '../../../shell/services';

// What these hooks answer follows the lists in an `observer`.

/** The list that the shopper fills, and the page that shows it. */
export function useCartTarget() {
  const { auth, config } = useServices();
  const intent = auth.getContext().intent ?? config.defaultShoppingContext;
  return intent === 'instore'
    ? ({ context: 'list', address: createPlatformUrl(config, '/list/review') } as const)
    : ({ context: 'cart', address: createPlatformUrl(config, '/checkout/cart') } as const);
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
