/*
 * Renders nothing unless the cart is below its minimum; otherwise it puts the minimum spend,
 * formatted as currency, into the configured alert text. A missing minimum is shown as zero.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';

/** Shows the amount needed to reach the minimum order value. */
export const MinimumNotice = observer(function MinimumNotice() {
  const { cartService, config, lang, shoppingListUtils } = useServices();
  if (!cartService.isCartBelowMin()) return null;
  const amount = formatCurrency(shoppingListUtils.getMinimumCartSpend() ?? 0);
  return (
    <Alert type="warn-light" smallText>
      <Markup html={lang.template(config.cartMinimum.alertText, { amount })} />
    </Alert>
  );
});
