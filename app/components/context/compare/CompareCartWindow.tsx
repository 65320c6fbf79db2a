/*
 * Renders a warning around the cart comparison and turns the shopper's answer into the outcome of
 * the window. The rule given by the opener goes on unchanged to `CartCompare`, which fills the
 * body. The buttons call either `close`, to go ahead, or `dismiss`, to decline. Both are called
 * without a value, so the answer lies in which of the two has run.
 */
import { useEffect, useRef, useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { WindowBody, WindowButtons, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { CartCompare } from './CartCompare';
import type { AppliedRule } from './comparison';
import { texts } from './texts';

/** Asks whether the change is to be made in spite of what it does to the cart. */
export function CompareCartWindow(props: { customCartCompare?: AppliedRule } & WindowProps) {
  const { customCartCompare, close, dismiss } = props;
  const { compareCartService } = useServices();
  const { cancel, continueAnyway, ok, warning } = texts;
  const [canProceed] = useState(compareCartService.canProceed);
  const analytics = useAnalyticsProps();
  // The effect below focuses this element once, after the first render. That works only with the
  // `tabIndex` of -1, because a plain `div` can't take the focus.
  const content = useRef<HTMLDivElement>(null);
  // Neither answer is given by a key that was meant for the page.
  useEffect(() => content.current?.focus(), []);
  return (
    <div ref={content} tabIndex={-1} className="compare-cart-window">
      <WindowHeader inverse>{warning}</WindowHeader>
      <WindowBody>
        <CartCompare customCartCompareConfig={customCartCompare} />
      </WindowBody>
      <WindowButtons>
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
      </WindowButtons>
    </div>
  );
}
