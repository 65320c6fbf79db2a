import type { Services } from '../../../shell/services';
import { OneCartService } from './oneCartService';

/** Leaves for the maker's checkout, which has the cart as the server has it. */
export async function openHostedCheckout({ authModule, get }: Services) {
  const { location, auth_token } = await authModule.api.auth.getOneCartCheckoutRedirect();
  await get(OneCartService).redirectToPBT(location, auth_token, 'checkout');
}
