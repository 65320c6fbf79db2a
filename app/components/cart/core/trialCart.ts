import { lineRecord } from '../../../analytics/service/records';
import type { ShoppingList } from '../../../shared/records/cart';
import type { Services } from '../../../shell/services';

// The server merges the guest's cart on login. These functions run after each fetch; the first one after the login logs
// the merge and asks for the shopping mode if it differs.

const isGuest = ({ auth }: Services) => auth.user?.status === 'trial';

export function rememberTrialCart(services: Services, { cart_instance_id, items }: ShoppingList) {
  const { auth, legacyStorage } = services;
  if (!isGuest(services)) return;
  // An empty cart may belong to a new guest: remove the data of the previous one.
  if (!items.length) return forgetTrialCart(services);
  legacyStorage.setItem('trialCartInstance', cart_instance_id);
  legacyStorage.setItem('trialCartIntent', auth.getContext().intent);
}

function forgetTrialCart({ legacyStorage }: Services) {
  legacyStorage.removeItem('trialCartInstance');
  legacyStorage.removeItem('trialCartIntent');
}

export function showSelectorIfTrialCartIntentChanged(services: Services, { order }: ShoppingList) {
  const { auth, legacyStorage, shoppingSelectorService } = services;
  const intent = legacyStorage.getItem('trialCartIntent');
  const context = auth.getContext();
  // In order edit mode the choice would change the order. `isTemporaryModify` is reset a little later than `order`.
  if (isGuest(services) || !intent || order || context.isTemporaryModify) return;
  if (intent !== context.intent) void shoppingSelectorService.open('shoppingContext');
  legacyStorage.removeItem('trialCartIntent');
}

export function logCartMergeAnalytics(services: Services, list: ShoppingList) {
  const { analytics, legacyStorage } = services;
  const source = legacyStorage.getItem('trialCartInstance');
  if (isGuest(services) || !source) return;
  analytics.logSegmentEvent('cart.merge', {
    source_cart_id: source,
    target_cart_id: list.cart_instance_id,
    result_cart_items: list.items.map(lineRecord),
    success: true,
  });
  legacyStorage.removeItem('trialCartInstance');
}
