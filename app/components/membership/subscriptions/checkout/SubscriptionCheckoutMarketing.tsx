/*
 * Presents the benefits and starts the checkout along one of two paths, buying or gifting. Each
 * button logs its click and calls `goTo` with the path, which the later steps read from the flow
 * service. An existing subscription hides the buy button, but not the gift button.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { getMembershipImage } from '../../layout/getMembershipImage';
import { texts } from '../texts';
import { SubscriptionCheckoutHeader } from './SubscriptionCheckoutHeader';
import { SubscriptionCheckoutService } from './subscriptionCheckoutService';

/** First step: benefits, and the choice between a personal subscription and a gift. */
export const SubscriptionCheckoutMarketing = observer(function SubscriptionCheckoutMarketing({
  isPurchasable,
}: {
  /**
   * False if the shopper already has a subscription.
   */
  isPurchasable: boolean;
}) {
  const { analytics, config, get } = useServices();
  // Gifting depends on the configuration, independently of `isPurchasable`.
  const { isGiftingEnabled, marketing } = config.subscriptions;
  const { marketing: labels } = texts.subscriptions;
  // Its `path` is also read below: the warning about an existing subscription needs "buying" to
  // have been chosen before, so someone who has not picked a path doesn't see it.
  const flow = get(SubscriptionCheckoutService);

  function buy() {
    analytics.logSegmentEvent('subscription.subscribe_self_click', { success: true });
    // The path has to be passed along, because the select step counts as invalid without one.
    flow.goTo('select', { path: 'buying' });
  }

  function buyGift() {
    analytics.logSegmentEvent('subscription.subscribe_gift_click', { success: true });
    flow.goTo('select', { path: 'gifting' });
  }

  return (
    <>
      <SubscriptionCheckoutHeader step="marketing" />
      <ul className="subscription-values">
        {labels.valuePropositions.map(({ desc, imageAltText, name }, index) => {
          // Texts and icons come from separate sources and are paired by position, so their order
          // must match. If there are three texts but two icons, the third item is shown without an
          // image.
          const icon = marketing.valuePropositions[index]?.icon;
          return (
            <li key={name}>
              {icon && <img src={getMembershipImage(icon)} alt={imageAltText} width="85" height="85" />}
              <strong>{name}</strong>
              <small>{desc}</small>
            </li>
          );
        })}
      </ul>
      {!isPurchasable && flow.data.path === 'buying' && (
        <Alert type="warning" live>
          {texts.subscriptionPage.alreadyOwnSubscriptionAlert}
        </Alert>
      )}
      <div className="subscription-buttons">
        {isPurchasable && <Button onClick={buy}>{labels.buyingSubscriptionButtonLabel}</Button>}
        {isGiftingEnabled && (
          <Button variant="outline" onClick={buyGift}>
            {labels.giftingSubscriptionButtonLabel}
          </Button>
        )}
      </div>
      <small className="subscription-terms">
        <Markup html={labels.disclaimer} />
      </small>
    </>
  );
});
