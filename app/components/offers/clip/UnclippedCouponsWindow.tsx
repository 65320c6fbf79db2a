/*
 * Puts the same question as `UnclippedCouponsDialog`, with the same texts and analytics names, but
 * builds it from the `Window` parts.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { WindowBody, WindowButtons, WindowHeader } from '../../../shared/kit/Window';
import { Markup } from '../../../shared/markup/Markup';
import type { WindowProps } from '../../../shared/modals/modals';
import { texts } from './texts';

/**
 * `close` belongs to the button that agrees to clipping and `dismiss` to the one that continues
 * without it, as in the dialog.
 */
export const UnclippedCouponsWindow = observer(function UnclippedCouponsWindow({ close, dismiss }: WindowProps) {
  const { click } = useAnalyticsProps();
  // The arrow functions call both callbacks without arguments, so the click event isn't handed
  // over as a result.
  return (
    <>
      <WindowHeader>{texts.unclippedCouponHeading}</WindowHeader>
      <WindowBody>
        <Markup html={texts.unclippedCouponMessage} />
      </WindowBody>
      <WindowButtons>
        <Button {...click('unclippedCoupon modal ok button', 'click')} onClick={() => close()}>
          {texts.unclippedCouponOkText}
        </Button>
        <Button variant="outline" {...click('unclippedCoupon modal cancel button', 'click')} onClick={() => dismiss()}>
          {texts.unclippedCouponCancelText}
        </Button>
      </WindowButtons>
    </>
  );
});
