/*
 * Decides whether a planned change may go ahead, given what it does to the cart. The server
 * compares the cart or the default list, and its reply is matched with the local items and the
 * configured rules. If a change remains that no rule covers, the shopper is asked in a dialog. An
 * object as the result lets the caller proceed, even if nothing was compared, whereas `undefined`
 * stops the change. The edited order is noted before the dialog opens and verified after the
 * answer.
 */
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { CartItem } from '../../../shared/records/cart';
import type { ShoppingMode, UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { getEditedOrderId } from '../../cart/core/optimisticList';
import type { CartCompareType } from '../model/shoppingModes';
import { verifyEditedOrder } from '../model/verifyEditedOrder';
import type { CompareCartDialogProps } from './CompareCartDialog';
import { compare } from './compareApi';
import type { CartCompareParams, CartCompareResult } from './compareCartService';
import {
  type AppliedRule,
  type CartCompareReply,
  concernsOnly,
  findRule,
  getChangeTypes,
  getFlaggedItems,
  isTransferable,
} from './comparison';
import { texts } from './texts';

/**
 * Compares the cart before and after a change. Asks for confirmation if items or offers are affected. Resolves to
 * `undefined` if the change must not be made.
 */
export async function compareCart(
  services: Services,
  changeType: CartCompareType,
  params: CartCompareParams,
): Promise<CartCompareResult | undefined> {
  const { auth, cartService, cartStoreService, config, shoppingContextService } = services;
  // Items that are still being fetched would be missing from the comparison.
  await cartService.cartFetchPromise?.catch(() => {});
  const { intent } = auth.getContext();
  const to = params.fulfillment_type;
  const items = cartService.getAllStoreProductsInCart();
  const numCustom = cartService.countCustomItems();
  // Such changes are compared even if `disableCompareCart` is set, but they lead to a warning only
  // if custom rules are enabled too.
  const involvesList = changeType === 'fulfillment' || intent === 'instore' || to === 'instore';
  const { selectedFulfillmentType: chosen } = shoppingContextService;
  // A change of store or timeslot also counts if the shopper has chosen another mode along with
  // it, such as delivery while the intent is still pickup.
  const changesMode = changeType === 'fulfillment' || Boolean(chosen && chosen !== intent);
  const result: CartCompareResult = {
    numCustom,
    numTotal: items.length + numCustom,
    numTransferable: 0,
    transferableProducts: [],
    ...(changesMode && { additionalInfo: { from: intent, to } }),
  };
  const isDisabled = config.disableCompareCart && !involvesList;
  const isForOtherCart = changeType !== 'timeslot' && involvesCatering(services, to);
  // Nothing is compared here, so `numTransferable` stays 0 even for a full cart. The caller may
  // still proceed.
  if (!items.length || isDisabled || isForOtherCart) return result;

  const reply = await requestComparison(services, changeType, params);
  if (!reply) return undefined;
  services.compareCartService.cartComparelists = reply;
  const changes = getChangeTypes(reply);
  const transferableProducts = items.filter((item) => isTransferable(reply, item));
  const rule = changesMode ? findConfiguredRule(services, { from: intent, to, changes }) : undefined;
  const found: CartCompareResult = {
    ...result,
    numTransferable: transferableProducts.length,
    transferableProducts,
    shouldRecalculateFees: changes.includes('price') || changes.includes('stock'),
    ...(changesMode && { additionalInfo: { from: intent, to, changes } }),
    ...(rule && { customCartCompare: rule }),
  };
  const showsWarnings = !config.disableCompareCart && (config.customCartCompare.enabled || !involvesList);
  // Without a matching rule, every change is uncovered. With the changes "price" and "stock" and a
  // rule triggered by "price", "stock" remains and the shopper is asked.
  const hasUncoveredChange = changes.some((change) => !rule?.triggeredBy?.includes(change));
  // The page `cartCompare` shows the comparison itself.
  const needsConfirmation =
    showsWarnings && hasUncoveredChange && services.router.globals.current.name !== 'cartCompare';
  if (!needsConfirmation) return found;
  // Must be read before the fetch and the dialog, or an order edit started meanwhile would pass as
  // the original state.
  const order = getEditedOrderId(cartStoreService.fields);
  // Only the display uses these items. The counts in `found` still come from the items known at
  // the start.
  const itemsToShow = await fetchItemsToShow(services, reply, items);
  // The dialog would be empty.
  if (!getFlaggedItems(reply, itemsToShow, rule).length && !reply.offers?.length) return found;
  const isConfirmed = await askToProceed(services, { reply, rule, items: itemsToShow });
  // Another device may have started or ended an order edit while the dialog was open.
  return isConfirmed && (await verifyEditedOrder(services, order)) ? found : undefined;
}

/** Returns the items that the reply refers to. Re-fetches the cart if another device has added some of them. */
async function fetchItemsToShow(
  { auth, cartApi, defaultListApi }: Services,
  reply: CartCompareReply,
  items: CartItem[],
) {
  if (concernsOnly(reply, items)) return items;
  const api = auth.getContext().intent === 'instore' ? defaultListApi : cartApi;
  const list = await fetchOptional<{ items: CartItem[] }>(() => api.get(true));
  // Without a fetched list, the dialog falls back on the items already known.
  return list?.items ?? items;
}

async function requestComparison(
  services: Services,
  changeType: CartCompareType,
  params: CartCompareParams,
): Promise<CartCompareReply | undefined> {
  // The current mode decides what is compared, not the planned one: a switch from pickup to
  // in-store still compares the cart.
  const isList = services.auth.getContext().intent === 'instore';
  const body = { ...params, delivery_address: params.delivery_address ?? getCurrentAddress(services) };
  try {
    return await compare(services, isList, changeType, body);
  } catch (failure) {
    console.error('The cart could not be compared:', failure);
    // `compareCart` passes this on as its own result, so a failed request stops the change just as
    // a refusal does.
    return undefined;
  }
}

function findConfiguredRule(
  { config }: Services,
  change: NonNullable<CartCompareResult['additionalInfo']>,
): AppliedRule | undefined {
  const { enabled, changeIn } = config.customCartCompare;
  // If rules exist but none matches, `findRule` still returns an object that holds only `change`.
  // `undefined` means that rules are disabled or missing.
  return enabled && changeIn?.fulfillment ? findRule(changeIn.fulfillment, change) : undefined;
}

/** Catering has its own cart, which changes of other modes and stores don't affect. */
function involvesCatering({ config, eComLightService }: Services, to?: ShoppingMode) {
  const { enabled, fulfillmentType } = config.eComLight;
  const cateringType = config.shoppingSelector.catering.exists ? 'catering' : fulfillmentType;
  // Either side is enough: the shopper is in catering now or is about to switch to it.
  return enabled && (eComLightService.inEComLightMode || to === cateringType || to === 'catering');
}

function getCurrentAddress({ addressList, auth }: Services): UserAddress | object {
  const { address_id = '', city = '', province_short, street_address, deliveryPostalCode } = auth.getContext();
  // An address that isn't in the address list is put together from the single fields of the
  // context.
  return (
    addressList.getAddressFromId(address_id) ?? {
      address_id,
      city,
      address1: street_address ?? '',
      province: province_short ?? '',
      postal_code: deliveryPostalCode ?? '',
    }
  );
}

function askToProceed({ modals }: Services, question: CompareCartDialogProps): Promise<boolean> {
  const { result } = modals.open(
    () => import('./CompareCartDialog').then((code) => code.CompareCartDialog),
    question,
    // Links with a store id open this dialog before the first page is shown.
    { keyboard: false, backdrop: 'static', label: texts.warning, opensDuringPageChange: true },
  );
  // Turns the rejection of a dismissed dialog into false, so that declining is an ordinary answer
  // for `compareCart` and not an error.
  return result.then(
    () => true,
    (reason) => {
      console.info('The shopper declined the change:', reason);
      return false;
    },
  );
}
