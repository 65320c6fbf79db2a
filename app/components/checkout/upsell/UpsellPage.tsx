/*
 * Renders the suggestion step of the checkout: progress bar, product slider and a link onward. It
 * fetches nothing itself, because products and progress segments both come from `CheckoutVisit`,
 * which must have them by the time the page is shown. The link's target is worked out by
 * `getCheckoutStartState` during rendering, not stored.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { CellSlider } from '../../product/layout/CellSlider';
import { CheckoutVisit } from '../core/checkoutVisit';
import { ProgressIndicator } from '../core/ProgressIndicator';
import { getCheckoutStartState } from '../review/continueToCheckout';
import '../core/checkoutBottom.css';
import './UpsellPage.css';
import { texts } from './texts';

/** Product suggestions of the old checkout. */
export const UpsellPage = observer(function UpsellPage() {
  const services = useServices();
  // Read inside the `observer` render, so changes to observable fields of the visit redraw the
  // page.
  const { progressSegments, upsellProducts } = services.get(CheckoutVisit);
  const { click } = useAnalyticsProps();
  return (
    <div className="upsell-page">
      <ProgressIndicator segments={progressSegments} currentSegment="checkout-manual-upsell" />
      <h1>{texts.getMore}</h1>
      <CellSlider items={upsellProducts} location="Upsell Collection" addToCartSource="Upsell Collection" />
      <div className="checkout-bottom">
        <ButtonLink
          size="large"
          iconAfter="icon-chevron-right"
          to={getCheckoutStartState(services)}
          {...click('checkout upsell top continue button', 'click')}
        >
          {texts.continueCheckout}
        </ButtonLink>
      </div>
    </div>
  );
});
