import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { Id } from '../../../shared/records/common';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { AlcoholValidation } from '../../checkout/alcohol/alcoholValidation';
import { InvalidCartItemsDisplay } from './InvalidCartItemsDisplay';
import { texts } from './texts';

/** What is wrong with a cart. */
export interface CartValidationError {
  error?: number;
  message?: string;
  data?: { message?: string };
  /** The items that the store can't supply. */
  unavailable_item_ids?: Id[];
}

const {
  ALCOHOL_FULFILLMENT_ERROR,
  EXTERNAL_AUTH_ERROR,
  EXT_FULFILLMENT_PROVIDER_ERROR,
  TIMESLOT_EXPIRATION_ERROR,
  UNAUTHORIZED,
} = API_ERROR_CODES;

/** Keeps the totals of a cart that can be ordered, and tells the shopper what is wrong with one that can't. */
export async function checkCart(services: Services, payload: object): Promise<void> {
  const { cartService, cartStoreService } = services;
  await removeHiddenTip(services);
  const cart = await cartStoreService.validateCart(payload).catch((failure) => handleRejection(services, failure, payload));
  if (!cart) return;
  // A cart may hold groceries beside what is ordered from the caterer.
  const { tax_total, total } = cart.cart_totals?.[cartService.getCurrentCartType()] ?? cart;
  cartService.setCartFinalTotal(total);
  cartService.setFinalTaxTotal(tax_total);
  cartService.publishList();
}

/** A tip for a delivery would be charged unseen where the store takes none, as at a pickup. */
async function removeHiddenTip({ auth, cartService }: Services) {
  if (cartService.isTippingEnabled() || !Number(cartService.fields?.tip_total)) return;
  // It may have been given in another tab, which has chosen a delivery.
  if (!(await fetchOptional(() => auth.fetch())) || cartService.isTippingEnabled()) return;
  cartService.updateFields({ tip_percent: null, tip_total: '0' });
  await cartService.sync();
}

/** Rejects unless a second check has found nothing wrong. */
async function handleRejection(services: Services, failure: unknown, payload: object): Promise<void> {
  const { cartService, config, errorModalService, get, trelliscoCustomerLinkModalService } = services;
  const { data, error, message, status } = readApiError(failure);
  // The end of the session is told for every request in one place.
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

/** Answers whether the rest is worth another check. */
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
