import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Query } from '../../../platform/http/path';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { Services } from '../../../shell/services';

/** Leaves for an order on the maker's own pages. Those that begin with "cd" are deliveries, with pages of their own. */
export async function openHostedOrder({ authModule, get }: Services, id: string, query?: Query, reference?: string) {
  const { auth } = authModule.api;
  if (id.startsWith('cd')) {
    const { location, auth_token } = await auth.getCertifiedDeliveryRedirect(id, query);
    await get(OneCartService).redirectToPBT(location, auth_token, 'certified_delivery');
  } else {
    const { location, auth_token } = await auth.getOneCartOrderRedirect(id, query, reference);
    await get(OneCartService).redirectToPBT(location, auth_token, 'orderStatus');
  }
}

/** The shopper stays here, and is told why. */
export function showHostedOrderError(
  { errorInspector, errorModalService, errorReporting }: Services,
  failure: unknown,
) {
  errorReporting.captureException(failure);
  if (failure instanceof ApiFailure) errorInspector.showError(failure);
  else void errorModalService.showMessage();
}
