/*
 * Shows the cart's pickup fee and, where the configuration has subscriptions, at most one of three
 * blocks below it. A shopper with a subscription and none in the cart sees when it ends, a
 * subscription in the cart can be removed, and a shopper with neither can pick a plan and add it.
 * Adding and removing go through the cart service, and the parent's `onChange` runs afterwards.
 * The component keeps only the selected id itself; the rest is read from the services, and
 * `observer` renders again when observable values among them change.
 */
import dayjs from 'dayjs';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { useFetched } from '../../../../shared/hooks/useFetched';
import { Button } from '../../../../shared/kit/Button';
import { formatCurrency } from '../../../../shared/kit/currency';
import { Select } from '../../../../shared/kit/Select';
import { Markup } from '../../../../shared/markup/Markup';
import { sameId } from '../../../../shared/records/common';
import type { StoreProduct } from '../../../../shared/records/product';
import { useServices } from '../../../../shell/services';
import { SubscriptionsService } from '../../../membership/subscriptions/subscriptionsService';
import { isSubscription } from '../../../product/record/products';
import { texts as feeTexts } from '../../money/texts';
import { texts } from './texts';

/**
 * A product without a base price is labelled with a price of zero.
 */
const getLabel = ({ base_price, name }: StoreProduct) => `${name} For ${formatCurrency(base_price ?? 0)}`;

/** Pickup fee, and subscriptions that include it. */
export const PickupFee = observer(function PickupFee({ onChange }: { onChange: () => Promise<void> }) {
  const { auth, cartService, config, get, lang } = useServices();
  const { click } = useAnalyticsProps();
  // The empty default keeps `find` and `map` working until the plans have arrived. `plan` is
  // undefined for that time, which hides the dropdown.
  const { value: plans = [] } = useFetched('plans', () => get(SubscriptionsService).fetch());
  const [selectedId, setSelectedId] = useState<string>();
  const { subscription } = auth.user ?? {};
  // A subscription in the cart takes precedence over the one in the profile: both other blocks
  // require `inCart` to be missing.
  const inCart = cartService.items.find(({ store_product }) => isSubscription(store_product))?.store_product;
  // Nothing is selected at first, so the first plan counts as chosen. "Subscribe" then adds the
  // plan that the dropdown shows, even if the shopper never touched it.
  const plan = plans.find(({ id }) => sameId(id, selectedId)) ?? plans[0];

  // Takes a promise, so the change of the cart has already begun when this is called. `onChange`
  // has to wait for it to see the changed cart, and is skipped if the change fails.
  async function change(run: Promise<unknown>) {
    await run;
    await onChange();
  }

  // The days left are counted from the start of today, so the hour of the visit doesn't matter:
  // for an end at midnight on the 10th, a visit at 15:00 on the 3rd gives 7, where counting from
  // the current time would give 6.
  return (
    <section className="pickup-fee">
      <h2>{feeTexts.pickFees}</h2>
      <p>{formatCurrency(cartService.fields?.pickup_fee ?? 0)}</p>
      {config.hasSubscriptions && subscription && !inCart && (
        <p>
          {texts.subscribedTo} {subscription.name}.{' '}
          {lang.templateAsString(texts.subscriptionExpiry, {
            endDate: dayjs(subscription.end_date).diff(dayjs().startOf('day'), 'day'),
          })}
        </p>
      )}
      {config.hasSubscriptions && inCart && (
        <p>
          {texts.subscribedTo}: {getLabel(inCart)}{' '}
          <Button
            variant="link"
            disabled={cartService.syncing}
            {...click('checkout payment remove subscription button', 'click')}
            onClick={() => change(cartService.removeSubscriptions())}
          >
            {texts.remove}
          </Button>
        </p>
      )}
      {config.hasSubscriptions && !subscription && !inCart && plan && (
        <>
          <p>
            {texts.or} <Markup html={texts.subscriptionPrompt} />
          </p>
          <div className="gift-card-entry">
            <Select
              id="payment-subscription-dropdown"
              label={texts.subscriptions}
              hideLabel
              options={plans.map((option) => ({ value: option.id, label: getLabel(option) }))}
              value={plan.id}
              onChange={(event) => setSelectedId(event.target.value)}
            />
            <Button
              id="payment-subscription-add"
              variant="outline"
              disabled={cartService.syncing}
              {...click('checkout payment subscribe button', 'click')}
              onClick={() => change(cartService.addItem(plan))}
            >
              {texts.subscribe}
            </Button>
          </div>
          <p>{texts.subscriptionFeesAdded}</p>
        </>
      )}
    </section>
  );
});
