/*
 * Asks the shopper whether to clip the remaining coupons or to continue without them.
 * `CouponUnclippedModalService` opens it and waits for the result.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import { texts } from './texts';

/**
 * The two callbacks carry the answer: `close` stands for clipping and lets the service's promise
 * resolve, `dismiss` stands for continuing and makes it reject. Swapping them would reverse the
 * shopper's choice.
 */
export const UnclippedCouponsDialog = observer(function UnclippedCouponsDialog({ close, dismiss }: DialogProps) {
  const { click } = useAnalyticsProps();
  return (
    <>
      <DialogHeader>{texts.unclippedCouponHeading}</DialogHeader>
      <DialogBody>
        <Markup html={texts.unclippedCouponMessage} />
      </DialogBody>
      <DialogButtons>
        <Button {...click('unclippedCoupon modal ok button', 'click')} onClick={() => close()}>
          {texts.unclippedCouponOkText}
        </Button>
        <Button variant="outline" {...click('unclippedCoupon modal cancel button', 'click')} onClick={() => dismiss()}>
          {texts.unclippedCouponCancelText}
        </Button>
      </DialogButtons>
    </>
  );
});
