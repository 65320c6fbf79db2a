import type { Query } from '../../../platform/http/path';
import type { Services } from '../../../shell/services';

/** Leaves for an order on the maker's own pages. Those that begin with "cd" are deliveries, with pages of their own. */
export async function openMakerOrder({ authModule, oneCartService }: Services, id: string, query: Query = {}) {
  const { getCertifiedDeliveryRedirect, getOneCartOrderRedirect } = authModule.api.auth;
  if (id.startsWith('cd')) {
    const { location, auth_token } = await getCertifiedDeliveryRedirect(id, query);
    await oneCartService.redirectToPBT(location, auth_token, 'certified_delivery');
  } else {
    const { location, auth_token } = await getOneCartOrderRedirect(id, query);
    await oneCartService.redirectToPBT(location, auth_token, 'orderStatus');
  }
}
