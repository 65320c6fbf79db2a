/*
 * Renders the title and subtitle of a checkout step, worded for buying or gifting where such texts
 * exist.
 */
import { observer } from 'mobx-react-lite';
import { texts } from '../texts';
import type { SubscriptionPath, SubscriptionStep } from './steps';

interface SubscriptionCheckoutHeaderProps {
  step: SubscriptionStep;
  path?: SubscriptionPath;
}

export const SubscriptionCheckoutHeader = observer(function SubscriptionCheckoutHeader({
  step,
  path = 'buying',
}: SubscriptionCheckoutHeaderProps) {
  const { header, [step]: stepTexts } = texts.subscriptions;
  // Goes from specific to general: the step's text for this path, the step's default, then the
  // header shared by the steps.
  const { title, subtitle } = stepTexts.header[path] ?? stepTexts.header.default ?? header;
  return (
    <header className="subscription-checkout-header">
      <h2>{title}</h2>
      <h3>{subtitle}</h3>
    </header>
  );
});
