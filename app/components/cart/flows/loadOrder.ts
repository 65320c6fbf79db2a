import { isRejected } from '../../../platform/http/apiFailure';
import { ORDER_PARAM } from '../../../platform/links/orderLinks';
import { ErrorModal } from '../../../shared/modals/ErrorModal';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import { Orders } from '../../account/orders/orders';
import { goToCheckout } from '../side/sideCartCheckout';

export async function loadOrder(services: Services, id: string) {
  const { cartService } = services;
  if (!(await requireLogin(services))) return removeOrderParam(services);
  if (!(await addOrderItems(services, id))) return;
  await cartService.pendingConfigurations;
  await goToCheckout(services);
}

/** Asks guests to log in: only registered shoppers have orders. */
async function requireLogin({ auth, registrationService }: Services) {
  const isGuest = () => auth.user?.status === 'trial';
  if (isGuest()) await registrationService.promptLoginHere({ keepsPageOnDismiss: true });
  return !isGuest();
}

async function addOrderItems(services: Services, id: string) {
  const { cartService, modals } = services;
  const { loadingOrder, loadingOrderMessage } = texts;
  const loadingDialog = modals.open(
    () => ErrorModal,
    { title: loadingOrder, message: loadingOrderMessage },
    { backdrop: 'static', label: loadingOrder },
  );
  try {
    const [order] = await Promise.all([services.get(Orders).fetch(id), cartService.fetch()]);
    await removeOrderParam(services);
    await cartService.loadListToCart(order.order_items);
    return true;
  } catch (failure) {
    // The error message is shown already. After a lost request, a reload tries again.
    if (isRejected(failure)) await removeOrderParam(services);
    return false;
  } finally {
    loadingDialog.close();
  }
}

/** Removes the parameter from the URL, so that a reload doesn't add the items again. */
async function removeOrderParam({ router }: Services) {
  await router.stateService.go('.', { [ORDER_PARAM]: null }, { location: 'replace', custom: { keepDialogs: true } });
}
