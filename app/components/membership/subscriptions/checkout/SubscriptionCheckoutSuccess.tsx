/*
 * Confirms the purchase with texts that depend on whether it was bought or gifted, filled with the
 * recipient, date and term. The data comes from the flow service once, on the first render, and
 * the button leads back to the home page.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { date as formatDate } from '../../../../shared/filters/dates';
import { Button } from '../../../../shared/kit/Button';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import { formatTerm } from './formatTerm';
import { SubscriptionCheckoutHeader } from './SubscriptionCheckoutHeader';
import { SubscriptionCheckoutService } from './subscriptionCheckoutService';

/** Last step: confirmation. */
export const SubscriptionCheckoutSuccess = observer(function SubscriptionCheckoutSuccess() {
  const { get, lang, router } = useServices();
  // Copied, because leaving the pages clears the data before this component unmounts.
  const [{ date, email = '', path = 'buying', selectedSubscription }] = useState(get(SubscriptionCheckoutService).data);
  // The path doubles as the key of the message set, which is why it needs a default.
  const { continueButton, [path]: messages } = texts.subscriptions.success;
  // Placeholders for the message template. Missing data becomes an empty string, so "undefined"
  // doesn't end up in the text.
  const values = {
    email,
    date: date ? formatDate(date, 'MMMM Do, YYYY') : '',
    term: formatTerm(selectedSubscription?.days ?? 0),
  };
  // The second message is plain text above the button for a gift, but markup below it for a
  // personal purchase.
  return (
    <>
      <SubscriptionCheckoutHeader step="success" path={path} />
      <p role="status">
        <Markup html={lang.template(messages.message1, values)} />
      </p>
      {path === 'gifting' && <p>{messages.message2}</p>}
      <div className="subscription-buttons">
        <Button onClick={() => void router.stateService.go('main.home')}>{continueButton}</Button>
      </div>
      {path === 'buying' && (
        <p>
          <Markup html={messages.message2} />
        </p>
      )}
    </>
  );
});
