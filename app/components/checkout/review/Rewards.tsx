/*
 * Turns each reward of the review into a loyalty tile with its amount. Shoppers without a linked
 * loyalty account see none.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { CartRewardsTile } from '../../loyalty/LoyaltyWidgets';

/** Discounts by rewards. */
export const Rewards = observer(function Rewards({ review }: { review: Pick<CartReview, 'rewards'> }) {
  const { auth } = useServices();
  if (!auth.user?.tl_linked) return null;
  // The defaults matter because the two texts are concatenated: without them, a missing one would
  // appear as the word "undefined".
  return review.rewards.map(({ id, label, amount, primaryInfo = '', secondaryInfo = '' }) => (
    <CartRewardsTile key={id} titleText={label} value={formatCurrency(amount)} content={primaryInfo + secondaryInfo} />
  ));
});
