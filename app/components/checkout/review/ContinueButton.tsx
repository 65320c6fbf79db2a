/*
 * Guards the step from the cart to the checkout. A click waits until the cart is synced, checks
 * the minimum order value again and then hands over to `checkoutCartContinue`, which decides on
 * dialogs and the next page. Below the minimum, the button has no click handler and a tooltip
 * names the required amount.
 */
import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { useServices } from '../../../shell/services';
import { ReasonTooltip } from '../../cart/controls/ReasonTooltip';
import { checkoutCartContinue, type ContinueButtonName as Name } from './continueToCheckout';

interface ContinueButtonProps {
  analyticsValue: Name;
  label: string;
  /** True if the button also works below the minimum order value. */
  ignoresMinimum?: boolean;
}

/** Opens the checkout after pending cart changes are saved. */
export const ContinueButton = observer(function ContinueButton(props: ContinueButtonProps) {
  const { analyticsValue, ignoresMinimum, label } = props;
  const services = useServices();
  const { cartService, config, lang, shoppingListUtils } = services;
  // Covers only the run started by this button. `cartService.syncing` is separate, because it can
  // be true without a click.
  const [isLoading, setLoading] = useState(false);
  const isBelowMin = !ignoresMinimum && cartService.isCartBelowMin();
  const amount = formatCurrency(shoppingListUtils.getMinimumCartSpend() ?? 0);

  async function continueToCheckout() {
    setLoading(true);
    // Waits for running cart changes, since the minimum and the next steps depend on the saved
    // cart.
    await when(() => !cartService.syncing);
    // `isBelowMin` belongs to the render in which the click happened. The cart may have changed
    // during the wait, so the service is asked again.
    if (ignoresMinimum || !cartService.isCartBelowMin())
      await checkoutCartContinue(services, analyticsValue).catch(() => {});
    // Also reached after a failure, because the `catch` above swallows the rejection. Without
    // that, the button would stay in its loading state.
    setLoading(false);
  }

  // While the cart is syncing, the button looks busy but still takes a click, which then waits in
  // `continueToCheckout`. Once that run has started, further clicks are blocked so that the
  // checkout isn't opened twice.
  return (
    <ReasonTooltip text={isBelowMin ? lang.templateAsString(config.cartMinimum.tooltipText, { amount }) : ''}>
      <Button
        className="cart-continue"
        loading={isLoading || (!ignoresMinimum && cartService.syncing)}
        clickableWhileLoading={!isLoading}
        // Focusable although disabled, because its tooltip explains why.
        aria-disabled={isBelowMin || undefined}
        onClick={isBelowMin ? undefined : continueToCheckout}
      >
        {label}
      </Button>
    </ReasonTooltip>
  );
});
