/*
 * Offers the retailer's plans as a switch with radio buttons and keeps the cart in line with the
 * choice. Switch and radios both end in `select`, which empties the cart of subscriptions, adds
 * the chosen plan and validates the cart again. What is shown as selected comes from the cart,
 * except while a new plan is on its way. Shoppers who already have a subscription and no plan in
 * the cart see a notice instead.
 */
import { observer } from 'mobx-react-lite';
import { useId, useState } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { Radio, Switch } from '../../../shared/kit/Checkbox';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
import { sameId } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { CheckoutService } from '../../checkout/core/checkoutService';
import { isSubscription } from '../../product/record/products';
import './SubscriptionSelect.css';
import { getMembershipImage } from '../layout/getMembershipImage';
import { SubscriptionsService } from './subscriptionsService';
import { texts } from './texts';

/** Adds a retailer subscription to the order. The cart can contain one at most. */
export const SubscriptionSelect = observer(function SubscriptionSelect() {
  const { analytics, auth, cartService, config, get, lang } = useServices();
  // Defaults to an empty list, so the section stays hidden while the plans load or if there are
  // none.
  const { value: plans = [] } = useFetched('plans', () => get(SubscriptionsService).fetch());
  // A generated id groups the radios, so they can't share a name with another group on the page.
  const name = useId();
  const { ariaLabels, ...labels } = texts.subscriptions.cartCheckout;
  // While a plan is replaced, the cart contains none.
  const [pendingPlan, setPendingPlan] = useState<StoreProduct>();
  const planInCart = cartService.items.find(({ store_product }) => isSubscription(store_product))?.store_product;
  // The pending plan takes precedence. Otherwise, switching from plan A to plan B would briefly
  // show nothing as selected, between the removal of A and the arrival of B.
  const selected = pendingPlan ?? planInCart;
  const disabledProps = ariaDisabled(Boolean(pendingPlan) || cartService.syncing);
  if (!plans.length) return null;
  // Even if the shopper has a subscription, a plan in the cart is charged and must be removable.
  if (auth.user?.subscription && !selected)
    return (
      <section className="subscription-select" data-subscribed>
        <img src={getMembershipImage(config.subscriptions.cartCheckout.subscribedIcon)} alt="" width="32" />
        <h3>{labels.subscribedTitle}</h3>
        <p>{labels.subscribedSubtitle}</p>
      </section>
    );

  /** The steps depend on each other. The cart shows errors. */
  async function select(plan?: StoreProduct) {
    // Undefined when the switch is turned off. The selection then follows the cart and disappears
    // once the plan is removed.
    setPendingPlan(plan);
    // The shopper may have redeemed a gift in another tab.
    const userFetch = plan && !selected ? auth.fetch().catch(() => undefined) : undefined;
    try {
      // Comes before the addition, so that the cart never holds the old and the new plan together.
      await cartService.removeSubscriptions();
      if (plan) await cartService.addItem(plan);
      // Takes the plan out again if the refreshed user turns out to have a subscription. A failed
      // refresh yields undefined, and the plan stays.
      if ((await userFetch)?.subscription) await cartService.removeSubscriptions();
      // Runs last, because validation has to see the final content of the cart.
      await get(CheckoutService).validateCart(true);
    } catch {
      // Skips the analytics event below, but `finally` still clears the pending plan, so the
      // controls don't stay disabled.
      return;
    } finally {
      setPendingPlan(undefined);
    }
    analytics.logEvent(`checkout payment ${plan ? 'subscribe' : 'remove subscription'} button`, 'click');
  }

  return (
    <section className="subscription-select">
      <h3>{labels.title}</h3>
      <Switch
        labelText={ariaLabels.toggleSubscriptions}
        hideLabel
        checked={Boolean(selected)}
        {...disabledProps}
        // Preselects the first plan.
        onChange={({ target }) => void select(target.checked ? plans[0] : undefined)}
      />
      <p>
        <Markup html={labels.subtitle} />
      </p>
      {selected && (
        <fieldset>
          <legend>{labels.selectOption}</legend>
          {plans.map((plan) => (
            <Radio
              key={plan.id}
              name={name}
              aria-label={lang.templateAsString(ariaLabels.addSubscription, { subscriptionName: plan.name })}
              labelText={`${plan.name}, ${formatCurrency(plan.base_price ?? 0)}`}
              checked={sameId(plan.id, selected.id)}
              {...disabledProps}
              onChange={() => void select(plan)}
            />
          ))}
        </fieldset>
      )}
    </section>
  );
});
