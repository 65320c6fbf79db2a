import { formatCurrency } from '../../../shared/kit/currency';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Label of the continue button in the old checkout; on phones with the cart total. */
export function getContinueLabel({ cartService, mobileService }: Services) {
  if (!mobileService.isMobile) return texts.continue;
  return `${formatCurrency(cartService.getCartTotalForCurrentType() ?? 0)} - ${texts.continue}`;
}
