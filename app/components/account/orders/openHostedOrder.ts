import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Query } from '../../../platform/http/path';
import { AuthApi } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { Services } from '../../../shell/services';

/**
 * Redirects to an order on Trellisco's pages. Ids with the prefix "cd" are certified deliveries, which have separate
 * pages.
 */
export async function openHostedOrder({ get }: Services, id: string, query?: Query, reference?: string) {
  const auth = get(AuthApi);
  if (id.startsWith('cd')) {
    const { location, auth_token } = await auth.getCertifiedDeliveryRedirect(id, query);
    await get(OneCartService).redirectToPBT(location, auth_token, 'certified_delivery');
  } else {
    const { location, auth_token } = await auth.getOneCartOrderRedirect(id, query, reference);
    await get(OneCartService).redirectToPBT(location, auth_token, 'orderStatus');
  }
}

/** Reports and shows a failed redirect. */
export function showHostedOrderError(
  { errorInspector, errorModalService, errorReporting }: Services,
  failure: unknown,
) {
  errorReporting.captureException(failure);
  if (failure instanceof ApiFailure) errorInspector.showError(failure);
  else void errorModalService.showMessage();
}
