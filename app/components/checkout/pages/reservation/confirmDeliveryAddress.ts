/*
 * Decides whether a delivery address can be used with the current store and, if so, writes it to
 * the context. It looks up the stores that deliver there, asks the shopper where needed, previews
 * the effect on the cart and only then changes anything. If the current store doesn't deliver, the
 * first store found is suggested and the store changes along with the address. Failures are
 * tracked, shown to the shopper and turned into `false`, so callers just check the result.
 */
import { trackFulfillmentEdit } from '../../../../analytics/flows/trackCheckout';
import { getErrorText } from '../../../../shared/forms/errorText';
import { sameId } from '../../../../shared/records/common';
import type { UserAddress, UserContext } from '../../../../shared/records/user';
import { succeeds } from '../../../../shared/util/succeeds';
import type { Services } from '../../../../shell/services';
import type { CartCompareParams } from '../../../context/compare/compareCartService';
import { compareForCurrentCart } from '../../../context/compare/compareForCurrentCart';
import type { CartCompareType } from '../../../context/model/shoppingModes';
import { fetchDeliveryStores } from '../../steps/fulfillmentChanges';
import { texts } from './texts';

/**
 * Separates the introduction from the address or store name, as the messages are HTML.
 */
const LINE_BREAK = '<br /><br />';

export const showMessage = ({ errorModalService }: Services, message: string) =>
  succeeds(errorModalService.open(message, texts.acknowledge));

interface AddressCheck {
  /** True if the address differs from the current context. */
  isChanged: boolean;
  /** True if the shopper has to confirm the address. */
  needsConfirmation: boolean;
}

/**
 * Sets the delivery address in the context. Resolves to `false` if no store delivers there or the shopper declines;
 * nothing is changed then.
 */
export async function confirmDeliveryAddress(
  services: Services,
  address: UserAddress,
  { isChanged, needsConfirmation }: AddressCheck,
) {
  const { auth } = services;
  try {
    // The first store serves as the suggestion. An empty list means that no store delivers to the
    // address, which ends the process with a message.
    const stores = await fetchDeliveryStores(services, address);
    const [suggestedStore] = stores;
    if (!suggestedStore) {
      await showMessage(services, texts.noDeliveryToPostalCodeError);
      return false;
    }
    const isDeliveredByStore = stores.some(({ id }) => sameId(id, auth.getStore()));
    // Nothing to write: the store delivers and the context already has this address, so the
    // shopper sees no dialog.
    if (isDeliveredByStore && !isChanged) return true;
    // If just the street changed and the store still delivers, the shopper isn't asked. A new
    // postal code or a store that doesn't deliver requires a confirmation.
    if ((needsConfirmation || !isDeliveredByStore) && !(await confirmAddress(services, address))) return false;
    const params = auth.getUrlParamsFromAddress(address);
    if (isDeliveredByStore) return await applyChange(services, 'address', params, auth.getContextFromAddress(address));
    if (!(await confirmStoreChange(services, suggestedStore.name))) return false;
    // The comparison gets the address and the new store together, so the shopper sees the combined
    // effect. The store is updated after `applyChange` succeeds; declining there leaves it as it
    // was.
    const store_id = suggestedStore.id;
    if (!(await applyChange(services, 'store', { ...params, store_id }, auth.getContextFromAddress(address))))
      return false;
    await auth.update({ store_id });
    return true;
  } catch (failure) {
    trackFulfillmentEdit(services, false);
    await showMessage(services, getErrorText(failure));
    return false;
  }
}

/** Shows the effects on the cart first. */
async function applyChange(services: Services, type: CartCompareType, params: CartCompareParams, context: UserContext) {
  const { auth, reservationService, rootScope } = services;
  if (!(await compareForCurrentCart(services, type, params))) return false;
  // Must be read before `setContext`, which replaces it. Read afterwards, it would equal the new
  // postal code, and an edited order would keep its reservation after a move to another area.
  const { deliveryPostalCode: before } = auth.getContext();
  await auth.setContext(context);
  // An edited order keeps its reservation unless store or zip code change.
  if (rootScope.modifyingOrder && (type === 'store' || context.deliveryPostalCode !== before))
    await reservationService.deleteReservation();
  return true;
}

function confirmAddress({ errorModalService, lang }: Services, address: UserAddress) {
  const { address1, address2, city, province, postal_code } = address;
  const street = [address1, address2].filter(Boolean).join(', ');
  // The escaped `\${…}` placeholders stay in the string for `lang.template`, which fills them from
  // the object below; only the text and the line breaks are inserted here.
  const question = lang.template(
    `${texts.deliveryMismatchedPostalCodes}${LINE_BREAK}\${street}<br />\${city}, \${province} \${postal_code}`,
    { street, city, province, postal_code },
  );
  return succeeds(errorModalService.open(question, texts.yes, texts.no));
}

/** Asks whether to switch to the store that delivers to the address. */
export const confirmStoreChange = ({ errorModalService, lang }: Services, name?: string) =>
  succeeds(
    errorModalService.open(
      lang.template(`${texts.storeSuggestionError}${LINE_BREAK}\${name}`, { name }),
      texts.yes,
      texts.no,
    ),
  );
