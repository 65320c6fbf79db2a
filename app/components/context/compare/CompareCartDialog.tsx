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

export interface CompareCartDialogProps {
  /** What it would do to the cart. */
  reply: CartCompareReply;
  items: readonly CartItem[];
  /** The shopper may make it in spite of that. */
  canProceed: boolean;
  rule?: AppliedRule;
}

/** Asks whether the change is to be made in spite of what it does to the cart. */
export const CompareCartDialog = observer(function CompareCartWindow({
  reply,
  items,
  canProceed,
  rule,
  close,
  dismiss,
}: CompareCartDialogProps & DialogProps) {
  const { cancel, continueAnyway, ok, warning } = texts;
  const analytics = useAnalyticsProps();
  const content = useRef<HTMLDivElement>(null);
  // The focus goes to the window, not to a button: a key meant for the page must not answer.
  useEffect(() => content.current?.focus(), []);
  return (
    <div ref={content} tabIndex={-1} className="compare-cart-window">
      <DialogHeader inverse>{warning}</DialogHeader>
      <DialogBody>
        <CartCompare reply={reply} items={items} customCartCompareConfig={rule} />
      </DialogBody>
      <DialogButtons>
        {canProceed && (
          <Button onClick={() => close()} {...analytics.click('compareCart modal continue button', 'click')}>
            {continueAnyway}
          </Button>
        )}
        <Button
          variant="outline"
          onClick={() => dismiss()}
          {...analytics.click('compareCart modal cancel button', 'click')}
        >
          {canProceed ? cancel : ok}
        </Button>
      </DialogButtons>
    </div>
  );
});
