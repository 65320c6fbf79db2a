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
  /** It works below the minimum of an order, too. */
  ignoresMinimum?: boolean;
}

/** Leads on to the checkout, as soon as the cart has come back. */
export const ContinueButton = observer(function ContinueButton(props: ContinueButtonProps) {
  const { analyticsValue, ignoresMinimum, label } = props;
  const services = useServices();
  const { cartService, config, lang, shoppingListUtils } = services;
  const [isGoing, setGoing] = useState(false);
  const isBelowMin = !ignoresMinimum && cartService.isCartBelowMin();
  const amount = formatCurrency(shoppingListUtils.getMinimumCartSpend() ?? 0);

  async function goOn() {
    setGoing(true);
    await when(() => !cartService.syncing);
    if (ignoresMinimum || !cartService.isCartBelowMin())
      await checkoutCartContinue(services, analyticsValue).catch(() => {});
    setGoing(false);
  }

  return (
    <ReasonTooltip text={isBelowMin ? lang.templateAsString(config.cartMinimum.tooltipText, { amount }) : ''}>
      <Button
        className="cart-continue"
        loading={isGoing || (!ignoresMinimum && cartService.syncing)}
        clickableWhileLoading={!isGoing}
        // It can be reached all the same: it says what is missing.
        aria-disabled={isBelowMin || undefined}
        onClick={isBelowMin ? undefined : goOn}
      >
        {label}
      </Button>
    </ReasonTooltip>
  );
});
