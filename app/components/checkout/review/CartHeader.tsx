/*
 * Puts the heading, the tools for the whole cart and a continue button above the cart lines. The
 * same tools element is placed in one of two spots, depending on the layout, and the promo code
 * form appears here only in the old one. Emptying goes directly to `cartService`, while printing
 * and lists work on items read from it during rendering.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { ListPrintService } from '../../lists/print/listPrintService';
import { AddToList } from '../../lists/saved/AddToList';
import { Breadcrumbs } from '../../nav/pageHeader/Breadcrumbs';
import { getCartBreadcrumbs } from '../../nav/pageHeader/getCartBreadcrumbs';
import { ContinueButton } from './ContinueButton';
import { PromoForm } from './PromoForm';
import { texts } from './texts';

interface CartHeaderProps {
  review: CartReview;
  /**
   * If false, the continue button is hidden, and in the new layout the tools as well.
   */
  hasItems: boolean;
}

/** Desktop only: actions for the whole cart and the first continue button. */
export const CartHeader = observer(function CartHeader({ review, hasItems }: CartHeaderProps) {
  const services = useServices();
  const { cartService, config, lang } = services;
  const { isNewCheckout } = review;
  // Falls back to 0 while the cart isn't loaded. The amount becomes part of the label of the
  // continue button.
  const subtotal = formatCurrency(cartService.cart?.product_total ?? 0);
  // Created once and used in one place. The old layout shows the tools beside the heading even for
  // an empty cart; the new one shows them among the actions, which need items.
  const tools = <CartTools review={review} />;
  return (
    <header className="cart-review-header">
      {isNewCheckout && <Breadcrumbs crumbs={getCartBreadcrumbs(services)} />}
      <div>
        <h1>{texts.reviewCart}</h1>
        {!isNewCheckout && tools}
        {hasItems && (
          <div className="cart-review-actions">
            {isNewCheckout && tools}
            {!isNewCheckout && config.enablePromoCodes.checkout && <PromoForm />}
            <ContinueButton
              analyticsValue="cart top continue button"
              label={lang.templateAsString(texts.checkout, { subtotal })}
            />
          </div>
        )}
      </div>
    </header>
  );
});

const CartTools = observer(function CartTools({ review }: { review: CartReview }) {
  const { cartService, config, get, rootScope } = useServices();
  const { click } = useAnalyticsProps();
  // Lines with quantity 0 can't go to a list: quantities of 2, 0 and 1 leave two products. If none
  // is left, the list button is hidden.
  const products = cartService.getNonCustomItems().filter(({ quantity }) => quantity > 0);
  // If true, the spread below receives `false`, which adds no props, so the button that empties
  // the cart carries no analytics attributes. The print button keeps its own in both cases.
  const skipsAnalytics = review.isNewCheckout && rootScope.modifyingOrder;
  return (
    <div className="cart-review-tools">
      {!review.showNotesSubs && (
        <Button
          variant="link"
          {...(!skipsAnalytics && click('cart empty cart button', 'click'))}
          onClick={() => void cartService.clear()}
        >
          {texts.emptyCart}
        </Button>
      )}
      <Button
        variant="link"
        {...click('cart print button', 'click')}
        onClick={() => void get(ListPrintService).printList(cartService.getItems(), texts.shoppingCart)}
      >
        {texts.print}
      </Button>
      {!config.disableSaveForLaterLists && products.length > 0 && (
        <AddToList products={products} toggleStyle="text" analyticsName="cart add to list button" />
      )}
    </div>
  );
});
