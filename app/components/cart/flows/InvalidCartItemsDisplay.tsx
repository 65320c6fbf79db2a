/*
 * Turns a rejected validation into a question to the shopper. The ids of the response pick lines
 * out of the current cart, and the answer leaves as the result of the dialog: `close` hands over
 * the listed items, `dismiss` hands over none. The component changes no cart itself;
 * `confirmRemoval` in `checkCart` removes what it gets.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import type { CartItem } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { FlaggedItems, unitPrice } from '../../context/compare/FlaggedItems';
import type { CartValidationError } from './checkCart';
import { texts } from './texts';

/** Lists the items that the store can't supply; offers to remove them or to return to the cart. */
export const InvalidCartItemsDisplay = observer(function InvalidCartItemsDisplay({
  validateResponse: { message, unavailable_item_ids = [] },
  close,
  dismiss,
}: DialogProps<CartItem[]> & { validateResponse: CartValidationError }) {
  const { cartService } = useServices();
  const { click } = useAnalyticsProps();
  // Reported ids without a line in the cart drop out, and a response without ids gives an empty
  // list. With 1204 and 139 in the cart and 139 reported, only the line of 139 is shown and passed
  // to `close`.
  const items = cartService.getItems().filter((item) => unavailable_item_ids.some((id) => sameId(id, item.id)));
  return (
    <>
      <DialogHeader>{texts.warning}</DialogHeader>
      <DialogBody>
        <Alert type="warn-light">{message}</Alert>
        <FlaggedItems items={items} renderTotal={(item) => item.unit_price && unitPrice(item.unit_price, item)} />
      </DialogBody>
      <DialogButtons alignment="end">
        <Button variant="outline" {...click('invalidCartItems modal back button', 'click')} onClick={() => dismiss()}>
          {texts.cancelAndBackToCart}
        </Button>
        <Button {...click('invalidCartItems modal continue button', 'click')} onClick={() => close(items)}>
          {texts.removeAndContinue}
        </Button>
      </DialogButtons>
    </>
  );
});
