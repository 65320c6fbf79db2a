import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { Id } from '../../../shared/records/common';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { AlcoholValidation } from '../../checkout/alcohol/alcoholValidation';
import { InvalidCartItemsDisplay } from './InvalidCartItemsDisplay';
import { texts } from './texts';

/** Response body of a rejected validation. */
export interface CartValidationError {
  error?: number;
  message?: string;
  data?: { message?: string };
  /** Items that the store can't supply. */
  unavailable_item_ids?: Id[];
}

const {
  ALCOHOL_FULFILLMENT_ERROR,
  EXTERNAL_AUTH_ERROR,
  EXT_FULFILLMENT_PROVIDER_ERROR,
  TIMESLOT_EXPIRATION_ERROR,
  UNAUTHORIZED,
} = API_ERROR_CODES;

/** Validates the cart and stores its totals. Shows the reason and rejects if the cart can't be ordered. */
export async function checkCart(services: Services, payload: object): Promise<void> {
  const { cartService, cartStoreService } = services;
  await removeHiddenTip(services);
  const cart = await cartStoreService
    .validateCart(payload)
    .catch((failure) => handleRejection(services, failure, payload));
  if (!cart) return;
  // The cart may contain grocery and catering items, with separate totals.
  const { tax_total, total } = cart.cart_totals?.[cartService.getCurrentCartType()] ?? cart;
  cartService.setCartFinalTotal(total);
  cartService.setFinalTaxTotal(tax_total);
  cartService.publishList();
}

/** Removes a delivery tip where tipping is unavailable, as for pickup: it would be charged without being shown. */
async function removeHiddenTip({ auth, cartService }: Services) {
  if (cartService.isTippingEnabled() || !Number(cartService.fields?.tip_total)) return;
  // Another tab may have switched to delivery and set the tip.
  if (!(await fetchOptional(() => auth.fetch())) || cartService.isTippingEnabled()) return;
  cartService.updateFields({ tip_percent: null, tip_total: '0' });
  await cartService.sync();
}

/** Shows the reason of a rejection. Resolves only if the shopper fixes it and a second validation succeeds. */
async function handleRejection(services: Services, failure: unknown, payload: object): Promise<void> {
  const { cartService, config, errorModalService, get, trelliscoCustomerLinkModalService } = services;
  const { data, error, message, status } = readApiError(failure);
  // Expired sessions are handled globally.
  if (!status || status >= 500 || status === UNAUTHORIZED) throw failure;
  const reply = (data ?? {}) as CartValidationError;

  if (error === EXT_FULFILLMENT_PROVIDER_ERROR && reply.unavailable_item_ids?.length) {
    if (await confirmRemoval(services, reply)) return checkCart(services, payload);
  } else if (error === EXTERNAL_AUTH_ERROR && config.trellisco.enableAccountLinking) {
    const isLinked = await succeeds(trelliscoCustomerLinkModalService.link());
    if (isLinked) return checkCart(services, payload);
    goToCart(services);
  } else if (error === ALCOHOL_FULFILLMENT_ERROR) await get(AlcoholValidation).openError({ reason: message }).closed;
  else await errorModalService.open(reply.data?.message || message, texts.acknowledge).catch(() => {});
  throw error === TIMESLOT_EXPIRATION_ERROR ? cartService.TIMESLOT_UNAVAILABLE_ERROR : false;
}

const goToCart = ({ router }: Services) => void router.stateService.go('main.checkout.cart');

/** Resolves to true if the unavailable items were removed and others remain. */
async function confirmRemoval(services: Services, validateResponse: CartValidationError) {
  const { cartService, modals } = services;
  const { warning } = texts;
  const options = { keyboard: false, backdrop: 'static', label: warning } as const;
  const items = await modals
    .open(() => InvalidCartItemsDisplay, { validateResponse }, options)
    .result.catch(() => undefined);
  if (items && (await cartService.removeItems(items)) && cartService.countItems()) return true;
  goToCart(services);
  return false;
}
