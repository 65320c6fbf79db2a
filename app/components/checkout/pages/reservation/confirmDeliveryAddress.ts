import { readApiError } from '../../../../platform/http/apiFailure';
import { sameId } from '../../../../shared/records/common';
import type { UserAddress, UserContext } from '../../../../shared/records/user';
import { succeeds } from '../../../../shared/util/succeeds';
import type { Services } from '../../../../shell/services';
import type { CartCompareParams } from '../../../context/compare/compareCartService';
import { compareForCurrentCart } from '../../../context/compare/compareForCurrentCart';
import type { CartCompareType } from '../../../context/model/shoppingModes';
import { trackFulfillmentEdit } from '../../core/trackCheckout';
import { fetchDeliveryStores } from '../../steps/fulfillmentChanges';
import { texts } from './texts';

const BREAK = '<br /><br />';

export const showMessage = ({ errorModalService }: Services, message: string) =>
  succeeds(errorModalService.open(message, texts.acknowledge));

interface AddressCheck {
  /** The address differs from the one that the shopper shops for. */
  isOther: boolean;
  /** He is asked whether it is right. */
  isAsked: boolean;
}

/**
 * Has orders brought to the address. False when nobody does, or when the shopper says no to one of the questions: then
 * everything stays as it was.
 */
export async function confirmDeliveryAddress(services: Services, address: UserAddress, { isOther, isAsked }: AddressCheck) {
  const { auth } = services;
  try {
    const stores = await fetchDeliveryStores(services, address);
    const [first] = stores;
    if (!first) {
      await showMessage(services, texts.noDeliveryToPostalCodeError);
      return false;
    }
    const isServed = stores.some(({ id }) => sameId(id, auth.getStore()));
    if (isServed && !isOther) return true;
    if ((isAsked || !isServed) && !(await confirmAddress(services, address))) return false;
    const params = auth.getUrlParamsFromAddress(address);
    if (isServed) return await applyChange(services, 'address', params, auth.getContextFromAddress(address));
    if (!(await confirmStoreChange(services, first.name))) return false;
    const store_id = first.id;
    if (!(await applyChange(services, 'store', { ...params, store_id }, auth.getContextFromAddress(address)))) return false;
    await auth.update({ store_id });
    return true;
  } catch (failure) {
    trackFulfillmentEdit(services, false);
    await showMessage(services, readApiError(failure).message || texts.defaultErrorMessage);
    return false;
  }
}

/** Shows first what it would do to the cart. */
async function applyChange(services: Services, type: CartCompareType, params: CartCompareParams, context: UserContext) {
  const { auth, reservationService, rootScope } = services;
  if (!(await compareForCurrentCart(services, type, params))) return false;
  const { deliveryPostalCode: before } = auth.getContext();
  await auth.setContext(context);
  // A placed order keeps its time unless it goes elsewhere.
  if (rootScope.modifyingOrder && (type === 'store' || context.deliveryPostalCode !== before))
    await reservationService.deleteReservation();
  return true;
}

function confirmAddress({ errorModalService, lang }: Services, address: UserAddress) {
  const { address1, address2, city, province, postal_code } = address;
  const street = [address1, address2].filter(Boolean).join(', ');
  const question = lang.template(
    `${texts.deliveryMismatchedPostalCodes}${BREAK}\${street}<br />\${city}, \${province} \${postal_code}`,
    { street, city, province, postal_code },
  );
  return succeeds(errorModalService.open(question, texts.yes, texts.no));
}

/** Another store would bring the order. */
export const confirmStoreChange = ({ errorModalService, lang }: Services, name?: string) =>
  succeeds(
    errorModalService.open(
      lang.template(`${texts.storeSuggestionError}${BREAK}\${name}`, { name }),
      texts.yes,
      texts.no,
    ),
  );
