/*
 * Shows the suggested products held by `CheckoutVisit` between the cart and the start of the
 * checkout. The window width and the number of products decide once whether a second row is
 * expected, which in turn controls the extra continue button at the top and the centering of the
 * bottom bar. Both continue links share one target, while the mobile layout swaps the header for a
 * dialog bar and adds the cart total to its button.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { DialogBar } from '../../../shared/kit/Dialog';
import { useServices } from '../../../shell/services';
import { SimplifiedHeader } from '../../nav/simpleHeaders/SimplifiedHeader';
import { CellContainer } from '../../product/layout/CellContainer';
import { CheckoutVisit } from '../core/checkoutVisit';
import { getCheckoutStartState } from '../review/continueToCheckout';
import '../core/checkoutBottom.css';
import './UpsellPage.css';
import { texts } from './texts';

const CART_STATE = 'main.checkout.cart';

/** Below these window widths 3 or 4 products need a second row. */
const [MIN_WIDTH_3, MIN_WIDTH_4] = [680, 912];

/**
 * At 700 pixels, 3 products fit in one row because 700 is not below 680, but 4 need a second
 * because 700 is below 912. Five or more always count as several rows, one or two never do.
 */
const moreThanOneRow = (count: number, width: number) =>
  count > 4 || (count === 3 && width < MIN_WIDTH_3) || (count === 4 && width < MIN_WIDTH_4);

/** Product suggestions of the new checkout. */
export const CustomUpsellPage = observer(function CustomUpsellPage() {
  const services = useServices();
  const { cartService, get, mobileService, router } = services;
  const { upsellProducts } = get(CheckoutVisit);
  const { click } = useAnalyticsProps();
  const { isMobile } = mobileService;
  // The initializer runs only on the first render, so resizing the window later neither adds nor
  // removes the top button.
  const [hasSecondRow] = useState(() => moreThanOneRow(upsellProducts.length, window.innerWidth));
  // Passes on `cart_type` from the current route so that the next page receives the same value.
  const next = { to: getCheckoutStartState(services), params: { cart_type: router.globals.params.cart_type } };
  // A missing total is shown as zero.
  const total = formatCurrency(cartService.getCartTotalForCurrentType() ?? 0);
  return (
    <>
      {isMobile ? (
        <DialogBar>
          <ButtonLink variant="plain" round iconBefore="icon-back" to={CART_STATE} aria-label={texts.aria.goBack} />
          <h1>{texts.upsellTitle}</h1>
        </DialogBar>
      ) : (
        <SimplifiedHeader />
      )}
      <div className="upsell-page">
        {!isMobile && (
          <>
            <h1>{texts.upsellTitle}</h1>
            <div className="upsell-actions">
              <ButtonLink variant="outline" to={CART_STATE}>
                {texts.backToCart}
              </ButtonLink>
              {hasSecondRow && (
                <ButtonLink {...next} {...click('checkout upsell top continue button', 'click')}>
                  {texts.continue}
                </ButtonLink>
              )}
            </div>
          </>
        )}
        <CellContainer items={upsellProducts} location="Custom Upsell" addToCartSource="Custom Upsell" />
        <div className="checkout-bottom" data-centered={!hasSecondRow || undefined}>
          <ButtonLink size="large" {...next} {...click('checkout upsell bottom continue button bottom', 'click')}>
            {isMobile ? `${texts.checkout} - ${total}` : texts.continue}
          </ButtonLink>
        </div>
      </div>
    </>
  );
});
