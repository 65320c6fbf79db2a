import { sameId } from '../../../../shared/records/common';
import type { Order } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';

/** Reloads the page of this order if it is still open. Keeps dialogs, which may explain a change. */
export async function reloadOrderPage({ rootScope, router }: Services, { id }: Order, message: string | null = null) {
  const { current, params } = router.globals;
  if (current.name?.startsWith('main.account.orderHistory.order') && sameId(params.id, id))
    await rootScope.reloadState({ message, error: null }, true);
}
