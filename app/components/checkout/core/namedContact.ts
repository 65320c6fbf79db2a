import { inTab } from '../../../platform/storage/legacyStorage';
import { sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import type { CheckoutContact } from './checkoutService';

// Who was named for a cart outlives the page, which the shopper may leave to pay elsewhere.

const KEY = 'kovra-named-contact';

export const keepNamedContact = ({ cartService }: Services, contact: CheckoutContact) =>
  inTab((tab) => tab.setItem(KEY, JSON.stringify({ cart: cartService.getCartId(), contact })));

export function namedContact({ cartService }: Services): CheckoutContact | undefined {
  const { cart, contact } = inTab((tab) => JSON.parse(tab.getItem(KEY) ?? '{}')) ?? {};
  return sameId(cart, cartService.getCartId()) ? contact : undefined;
}

export const forgetNamedContact = () => inTab((tab) => tab.removeItem(KEY));
