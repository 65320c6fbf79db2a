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
  const { header, [step]: own } = texts.subscriptions;
  const { title, subtitle } = own.header[path] ?? own.header.default ?? header;
  return (
    <header className="subscription-checkout-header">
      <h2>{title}</h2>
      <h3>{subtitle}</h3>
    </header>
  );
});
