import { formatCurrency } from '../../../shared/kit/currency';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Of the button that leads on from an older page: on phones it says what the cart comes to. */
export function getContinueLabel({ cartService, mobileService }: Services) {
  if (!mobileService.isMobile) return texts.continue;
  return `${formatCurrency(cartService.getCartTotalForCurrentType() ?? 0)} - ${texts.continue}`;
}
