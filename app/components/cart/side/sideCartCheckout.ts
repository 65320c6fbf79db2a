import { when } from 'mobx';
import { API_ERROR_CODES, ApiFailure, readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { OneCartService } from '../../../platform/session/oneCartService';
import { formatCurrency } from '../../../shared/kit/currency';
import { succeeds } from '../../../shared/util/succeeds';
import { ChunkLoadError } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import { joinFieldNames } from '../../checkout/placing/orderStopped';
import { areAllItemsRx } from '../core/cartItems';
import { splitCartByType, textForMissing } from '../core/cartSections';
import { OrderEditMode } from '../flows/orderEditMode';
import { RegularCart } from '../flows/regularCart';
import {
  createOrderSnapshot,
  getChangedFields,
  getQuantities,
  type OrderSnapshot,
  type SnapshotField,
} from '../order/orderSnapshot';
import { texts } from './texts';

/**
 * Returns a message about the amount needed to reach the order minimum, as markup; `undefined` if the cart can be
 * ordered. Must be called in an `observer`.
 */
export function getMinCartAlertMessage(services: Services): string | undefined {
  const { cartService, config, lang, shoppingListUtils } = services;
  if (cartService.isExemptFromMinimum()) return undefined;
  if (!config.useMultiContextCart) {
    const missing = cartService.getAmountBelowMinimum();
    return missing ? textForMissing(services, missing) : undefined;
  }
  const sections = splitCartByType(services, cartService.cart, config.multipleBanners.banners);
  const isBelow = Object.values(sections).some(({ cartMinMsg, items }) => cartMinMsg && !areAllItemsRx(items));
  const amount = formatCurrency(shoppingListUtils.getMinimumCartSpend() ?? 0);
  return isBelow ? lang.template(texts.cartMinimum.mcoxCartMinGenericText, { amount }) : undefined;
}

/**
 * Sends pending changes and opens the checkout. Stays on the page with a message if another device has changed the
 * cart.
 */
export async function goToCheckout(services: Services): Promise<unknown> {
  const { auth, cartService, config, get, registrationService, reservationService } = services;
  if (!config.oneCart.enabled) return goToCheckoutPage(services);
  // Changes of a failed update would be missing in the order.
  const hasChanges = cartService.currentListStore?.hasUnsentChanges;
  if (hasChanges && !(await cartService.sync({ retry: () => goToCheckout(services) }))) return;
  const login = LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT;
  if (auth.user?.status === 'trial') return logInForCheckout(services);
  const shown = createOrderSnapshot(services);
  const [isReady] = await Promise.all([
    get(OrderEditMode).prepareCheckout(),
    shown.time && fetchOptional(() => reservationService.fetch()),
  ]);
  if (!isReady) return;
  const changes = await describeChanges(services, shown);
  // The message about an ordered cart is open already.
  const isMessageShown = !cartService.countItems() && services.modals.dialogs.length > 0;
  if (changes) return isMessageShown ? undefined : services.errorModalService.showMessage(changes);
  get(RegularCart).markEndedHere();
  await get(OneCartService)
    .openCheckout()
    .catch((failure) => {
      // Error messages for these failures are shown elsewhere.
      if (failure instanceof ChunkLoadError) return;
      if (!(failure instanceof ApiFailure)) return void services.errorModalService.showMessage(texts.moduleLoadFailed);
      if (readApiError(failure).error !== API_ERROR_CODES.PII_UNAUTHORIZED) return;
      return registrationService.promptLoginHere({ loginContext: login });
    });
}

async function logInForCheckout(services: Services) {
  const { cartStoreService, registrationService, rootScope } = services;
  const loginContext = LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT;
  const isLoggedIn = await succeeds(registrationService.open('login', { loginContext }));
  // After a login at an identity provider `SocialSignOnService` continues.
  if (!isLoggedIn || registrationService.hasOptionalAuthService()) return;
  // If another device is editing an order, the checkout would submit that edit instead of the guest's items.
  if (!cartStoreService.fields?.order) await rootScope.withLoadingBar(resumeCheckout(services));
}

/** Opens the checkout that a guest requested before the login. */
export async function resumeCheckout(services: Services) {
  const { cartService, modals } = services;
  await cartService.cartFetchPromise?.catch(() => {});
  // After the login, a message may list unavailable items, or the selector may ask for the shopping mode.
  await when(() => !modals.dialogs.length);
  await goToCheckout(services);
}

/** Returns a message about the changes of other devices since `shown`, if there are any. */
async function describeChanges(services: Services, shown: OrderSnapshot) {
  if (!services.cartStoreService.countItems()) await succeeds(services.get(OrderEditMode).sync());
  const now = createOrderSnapshot(services);
  const changed = getChangedFields(shown, now);
  if (shown.order && changed.includes('order')) return now.order ? texts.orderChangeEnded : texts.orderLeftCart;
  const quantities = getQuantities(now.items);
  // The hosted checkout shows the note and added items. A timeslot may not have been loaded yet.
  const isIgnored: Partial<Record<SnapshotField, boolean>> = {
    note: true,
    items: [...getQuantities(shown.items)].every(([id, quantity]) => quantity <= (quantities.get(id) ?? 0)),
    time: !shown.time,
  };
  const changes = joinFieldNames(changed.filter((field) => !isIgnored[field]));
  return changes && texts.placeChanged.replace('${changes}', changes);
}

function goToCheckoutPage({ cartService, config, eComLightService, router }: Services) {
  const isCatering = eComLightService.inEComLightMode || router.globals.params.type === 'catering';
  const isReady =
    config.checkout.sidecart.redirectToCheckout &&
    config.newCheckoutFlow.checkoutPage.enabled &&
    !cartService.isCartBelowMin();
  return router.stateService.go(isReady ? 'main.checkout.checkoutPage' : 'main.checkout.cart', {
    cart_type: isCatering ? 'catering' : 'grocery',
  });
}
