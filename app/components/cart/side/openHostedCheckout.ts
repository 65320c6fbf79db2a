import type { Services } from '../../../shell/services';

/** Leaves for the maker's checkout, which has the cart as the server has it. */
export async function openHostedCheckout({ authModule, oneCartService }: Services) {
  const { location, auth_token } = await authModule.api.auth.getOneCartCheckoutRedirect();
  await oneCartService.redirectToPBT(location, auth_token, 'checkout');
}
