/*
 * Shows the card form for a placed order, with a warning about what skipping it means. Success,
 * the form's cancel action and the link below the form all lead to `main.checkout.confirmation`
 * with the id of the same order. Only success also clears the order kept in `OrderSubmission`.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { formatCurrency } from '../../../shared/kit/currency';
import { HelpTip } from '../../../shared/kit/HelpTip';
import type { Order } from '../../../shared/records/order';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { OrderSubmission } from '../../checkout/placing/orderSubmission';
import { SimplifiedHeader } from '../../nav/simpleHeaders/SimplifiedHeader';
import { Membership } from '../express/membership';
import { TlExpressForm } from '../join/TlExpressForm';
import { MembershipTheme } from '../layout/MembershipTheme';
import { TlExpressFooter } from '../layout/TlExpressFooter';
import './PostCheckoutPage.css';
import { texts } from './texts';

/** Asks for a card after an order with which the shopper wanted to join. */
export const PostCheckoutPage = observer(function PostCheckoutPage({ order }: { order: Order }) {
  const { get, lang, mobileService, router } = useServices();
  // The placeholder `express` gets different values: the short name in the warning and the cancel
  // link, the full `name` in the popover.
  const { name, shortName: express } = get(Membership).settings;
  const { cancelLink, formSubtitle, formTitle, popover, subtitle, title, warning } = texts.tlExpress.postCheckoutPage;
  const { estimated_totals: totals, id: orderId } = order;
  // Takes the fee from `fees` first, then the one directly on the totals, then 0. `??` skips only
  // null and undefined, so a `fees.delivery_fee` of 0 stays 0 even if `totals.delivery_fee` is
  // higher. With a fee of 5.99 and the short name "Express", the link reads "Cancel Express &
  // Charge $5.99 for Delivery".
  const orderFee = formatCurrency(totals?.fees?.delivery_fee ?? totals?.delivery_fee ?? 0);
  // Replaces the history entry, so that "Back" doesn't open the form again.
  const goToOrderPage = () =>
    void router.stateService.go('main.checkout.confirmation', { orderId }, { location: 'replace' });
  return (
    <MembershipTheme>
      <SimplifiedHeader />
      <div className="post-checkout-membership">
        <header>
          <h1>{title}</h1>
          <p>{subtitle}</p>
        </header>
        <Alert>{lang.templateAsString(warning, { express })}</Alert>
        <section>
          <h2>{formTitle}</h2>
          <p>
            {formSubtitle} <HelpTip label={formSubtitle}>{lang.templateAsString(popover, { express: name })}</HelpTip>
          </p>
          <TlExpressForm
            orderId={orderId}
            onSubscriptionSuccess={() => {
              // The membership changes the price of the order.
              get(OrderSubmission).placedOrder = undefined;
              // Comes after the reset, so that the next page doesn't find the order with its old
              // price in `OrderSubmission`.
              goToOrderPage();
            }}
            onCancelFormClick={goToOrderPage}
          />
        </section>
        <StateLink to="main.checkout.confirmation" params={{ orderId }} options={{ location: 'replace' }}>
          {lang.templateAsString(cancelLink, { express, orderFee })}
        </StateLink>
        <TlExpressFooter showImage={!mobileService.isMobile} />
      </div>
    </MembershipTheme>
  );
});
