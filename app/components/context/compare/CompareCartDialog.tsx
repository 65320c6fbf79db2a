/*
 * Wraps the cart comparison in a dialog with two ways out. Continuing calls `close` and cancelling
 * calls `dismiss`, both without a value, so the opener learns only which way was taken and has to
 * carry out the change itself. The component changes nothing in the cart.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import type { CartItem } from '../../../shared/records/cart';
import { CartCompare } from './CartCompare';
import type { AppliedRule, CartCompareReply } from './comparison';
import { texts } from './texts';

/**
 * What the opener passes in. `close` and `dismiss` are not part of it, since they come from
 * `DialogProps`. Without a `rule`, the comparison gets no custom configuration.
 */
export interface CompareCartDialogProps {
  reply: CartCompareReply;
  items: readonly CartItem[];
  rule?: AppliedRule;
}

/** Asks the shopper to confirm a change that affects items in the cart. */
export const CompareCartDialog = observer(function CompareCartDialog({
  reply,
  items,
  rule,
  close,
  dismiss,
}: CompareCartDialogProps & DialogProps) {
  const { cancel, continueAnyway, warning } = texts;
  const analytics = useAnalyticsProps();
  // Points to the wrapper below, whose `tabIndex` of -1 lets code focus it without adding a stop
  // for the Tab key. Without that attribute the `focus` call would do nothing on a `div`.
  const content = useRef<HTMLDivElement>(null);
  // Focuses the dialog, not a button: a key that was pressed for the page would trigger it.
  useEffect(() => content.current?.focus(), []);
  return (
    <div ref={content} tabIndex={-1} className="compare-cart-window">
      <DialogHeader inverse>{warning}</DialogHeader>
      <DialogBody>
        <CartCompare reply={reply} items={items} customCartCompareConfig={rule} />
      </DialogBody>
      <DialogButtons>
        <Button onClick={() => close()} {...analytics.click('compareCart modal continue button', 'click')}>
          {continueAnyway}
        </Button>
        <Button
          variant="outline"
          onClick={() => dismiss()}
          {...analytics.click('compareCart modal cancel button', 'click')}
        >
          {cancel}
        </Button>
      </DialogButtons>
    </div>
  );
});
