/*
 * Shows the whole checkout on one page, with the steps, the cart summary and the button that
 * places the order. The outer component watches for an edited order and gives the inner one a key,
 * so that another order or shopping mode starts with fresh state. The inner one owns a
 * CheckoutFlow, which decides which step is open and whether the shopper can order. Both the
 * mobile and the desktop layout are built from the same steps and summary elements.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { DialogBar } from '../../../shared/kit/Dialog';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Markup } from '../../../shared/markup/Markup';
import { trapFocusOn } from '../../../shared/util/focusTrap';
import { useServices } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { SimplifiedHeader } from '../../nav/simpleHeaders/SimplifiedHeader';
import { CheckoutService } from '../core/checkoutService';
import { CheckoutVisit } from '../core/checkoutVisit';
import type { CheckoutStepName } from '../core/steps';
import { ModifyOrderBanner } from '../modify/ModifyOrderBanner';
import { CartSummary } from '../money/CartSummary';
import { MissingStepHint } from '../money/MissingStepHint';
import { PLACE_ORDER_ID, PlaceOrderButton } from '../money/PlaceOrderButton';
import { CheckoutSteps } from '../steps/CheckoutSteps';
import { CheckoutFlow } from '../steps/checkoutFlow';
import { watchEditedOrder } from '../steps/watchEditedOrder';
import './CheckoutPage.css';
import { MembershipNotice } from './MembershipNotice';
import { submitCheckoutPage } from './submitCheckoutPage';
import { Terms } from './Terms';
import { texts } from './texts';

interface CheckoutPageProps {
  /** Opens automatically once all other steps are complete. */
  initialStep: CheckoutStepName | null;
}

/** The new checkout: all steps on one page. Remounts for another order or shopping mode. */
export const CheckoutPage = observer(function CheckoutPage(props: CheckoutPageProps) {
  const services = useServices();
  const { auth, get } = services;
  // The arrow function returns the result of watchEditedOrder, which React calls as the cleanup on
  // unmount.
  useEffect(() => watchEditedOrder(services), [services]);
  // A changed key makes React discard the old Checkout with its flow, its focus trap and its step
  // state. Updating it in place would keep the flow of the previous order, as that is created only
  // once.
  return <Checkout key={`${auth.intent.toString()} ${get(OrderChoices).subject}`} {...props} />;
});

const Checkout = observer(function Checkout({ initialStep }: CheckoutPageProps) {
  const services = useServices();
  const { auth, cartService, get, mobileService } = services;
  const { isMobile } = mobileService;
  // The initializer runs on mount only, so a later change of initialStep has no effect until the
  // key changes.
  const [flow] = useState(() => new CheckoutFlow(services, initialStep));
  const page = useRef<HTMLDivElement>(null);

  // Moves the focus into the page without scrolling and keeps it there; the returned function ends
  // the trap. Both layouts have a div as their root, so React keeps the same element when isMobile
  // changes and the trap needs no restart.
  useEffect(() => {
    const element = page.current;
    if (!element) return;
    element.focus({ preventScroll: true });
    return trapFocusOn(element, false, true);
  }, []);
  useEffect(() => flow.start(), [flow]);

  // Focus goes back to the page first, then the flow reloads with the failure so that it can take
  // it into account.
  function handleFailedOrder(failure: unknown) {
    page.current?.focus();
    void flow.reload(failure);
  }

  // Shared by the summary and the desktop button, so both have the same state and submit in the
  // same way.
  const order = {
    isPlaceOrderEnabled: flow.canOrder,
    isPlacingOrder: get(CheckoutService).isPlacingOrder,
    onPlaceOrder: () => void submitCheckoutPage(services, handleFailedOrder),
  };
  // Until the steps are initialized, main is inert: its content is visible but can be neither
  // clicked nor focused.
  const isLoading = !flow.steps.isInitialized;
  // An open step takes precedence over one that is merely missing.
  const missing = { step: flow.steps.open ?? flow.steps.missing, fulfillmentType: auth.intent.toString() };
  const steps = (
    <>
      <MembershipNotice />
      {cartService.cart ? <CheckoutSteps flow={flow} /> : <LoadingDots />}
    </>
  );
  // Stays empty until the cart has loaded. A change in the summary runs the validation again.
  const summary = cartService.cart && (
    <CartSummary
      {...order}
      fulfillmentType={missing.fulfillmentType}
      currentEditStep={missing.step}
      condensed={isMobile}
      onChange={() => void flow.validator.run(true)}
    />
  );

  if (isMobile)
    return (
      <div ref={page} className="checkout-page" tabIndex={-1}>
        <ModifyOrderBanner />
        <DialogBar>
          <BackButton />
          <h1>{texts.checkout}</h1>
        </DialogBar>
        <main inert={isLoading}>
          {steps}
          {summary}
          <Terms />
        </main>
      </div>
    );
  return (
    <div ref={page} id="checkout-page-desktop-container" className="checkout-page" tabIndex={-1}>
      <ModifyOrderBanner />
      <SimplifiedHeader screenReaderTitle={texts.checkout} />
      <main inert={isLoading}>
        <div>
          {steps}
          <div className="checkout-page-order">
            <p>
              <Markup html={texts.doneEnjoyYourDay} />
            </p>
            <div>
              <PlaceOrderButton {...order} id={PLACE_ORDER_ID} />
              {!flow.canOrder && <MissingStepHint {...missing} />}
            </div>
          </div>
        </div>
        <aside>
          {summary}
          <Terms />
        </aside>
      </main>
    </div>
  );
});

const BackButton = observer(function BackButton() {
  const { config, get, router } = useServices();
  // With upsell products the button leads back to the upsell page that the configuration selects,
  // for example main.checkout.customUpsell, and without them to main.checkout.cart.
  const { upsellProducts } = get(CheckoutVisit);
  const upsell = config.newCheckoutFlow.upsellPage.enabled ? 'customUpsell' : 'manualUpsell';
  return (
    <Button
      variant="plain"
      round
      iconBefore="icon-back"
      aria-label={texts.aria.goBackToPreviousPage}
      onClick={() => void router.stateService.go(`main.checkout.${upsellProducts.length ? upsell : 'cart'}`)}
    />
  );
});
