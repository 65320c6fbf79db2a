import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { cartRecord } from '../../../analytics/service/records';
import { MobileNativeHrefService } from '../../../platform/native/mobileNativeHrefService';
import type { ShoppingList } from '../../../shared/records/cart';
import { focusRegion } from '../../../shared/util/pageTools';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { CouponUnclippedModalService } from '../../offers/clip/couponUnclippedModalService';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { PromoCodeValidationService } from '../promoCodes/promoCodeValidationService';
import { ManualUpsellService } from '../upsell/manualUpsellService';

/** Names of the buttons in analytics. */
export type ContinueButtonName = 'cart top continue button' | 'cart bottom continue button';

/** Opens the next checkout page, unless the promo code, the age check or unclipped coupons need attention first. */
export async function checkoutCartContinue(services: Services, button: ContinueButtonName) {
  const { analytics, cartService, get, offersService } = services;
  if (!(await get(PromoCodeValidationService).applyInputOnce())) return;
  const { cart } = cartService;
  if (!cart || !(await confirmAlcohol(services))) return;
  get(CheckoutAnalytics).checkoutClick();
  const hasUnclippedOffers = cart.offer_progress?.some(
    ({ completion_count, offer }) => offersService.isClipped(offer) === false && completion_count,
  );
  const question = hasUnclippedOffers && get(CouponUnclippedModalService).open();
  if (question && (await succeeds(question))) {
    const offers = document.getElementById('cart-offers');
    services.utilService.scrollIntoView(offers);
    // After the dialog has restored the focus.
    setTimeout(() => focusRegion(offers?.querySelector('h2'), { preventScroll: true }));
    return;
  }
  // The Back button only closes the dialog.
  if (question && (await question.catch((reason) => reason)) === 'back') return;
  analytics.logBeginCheckout(cart);
  analytics.logCheckoutCTAClick(button, getCartFacts(cart));
  await goToNextCheckoutState(services);
}

/** Asks for the date of birth every time, because several people may use the device. */
async function confirmAlcohol({ auth, cartService, config, get, rootScope }: Services) {
  if (!config.alcoholCompliance.enabled || !cartService.getHasAlcohol()) return true;
  // Guests log in first, which clears the date of birth. The checkout asks for it afterwards.
  if (auth.user?.status === 'trial') return true;
  const validation = get(AlcoholValidation);
  const isLeftAtDoor = cartService.getCartOrder()?.leave_unattended && auth.intent.delivery();
  if (!rootScope.modifyingOrder || !isLeftAtDoor) return succeeds(validation.open());
  validation.openError({ isAlcoholError: true });
  return false;
}

const getCartFacts = (cart: ShoppingList) => ({
  cart: { ...cartRecord(cart), order_id: cart.order?.id },
  cart_products: cart.items.map(({ id }) => id),
});

/** First state of the checkout after the product suggestions. */
export function getCheckoutStartState({ auth, config }: Services) {
  if (config.newCheckoutFlow.checkoutPage.enabled) return 'main.checkout.checkoutPage';
  return `main.checkout.reservation.${auth.shouldUseGigyaAddressEdit() ? 'confirmation' : 'address'}`;
}

function getNextCheckoutState(services: Services) {
  const { cartService, config, get } = services;
  const hasUpsell =
    config.enableCheckoutManualUpsell &&
    get(ManualUpsellService).manualUpsellProducts?.length &&
    cartService.getCurrentCartType() !== 'catering';
  if (!hasUpsell) return getCheckoutStartState(services);
  return `main.checkout.${config.newCheckoutFlow.upsellPage.enabled ? 'customUpsell' : 'manualUpsell'}`;
}

async function goToNextCheckoutState(services: Services) {
  const { auth, config, get, mobileService, router } = services;
  const state = getNextCheckoutState(services);
  const { openNativeInWebview, openNativeInWebviewOnlyiOS } = config.checkout;
  // Guests have to log in first, and the in-app window closes when it leaves the checkout.
  const opensInAppWindow =
    auth.user?.status !== 'trial' &&
    mobileService.isMobileApp() &&
    openNativeInWebview &&
    (!openNativeInWebviewOnlyiOS || mobileService.isIOS());
  if (!opensInAppWindow) await router.stateService.go(state);
  else
    await get(MobileNativeHrefService).openCheckoutInInappBrowser(
      router.stateService.href(state, {}, { inherit: false }) ?? '',
    );
}
