/*
 * Collects the plan and, for a gift, the recipient's email, a message and a delivery date. The
 * fields start from the flow service's data and live in local state while the shopper edits them.
 * Submitting writes them back through `goTo`, which also opens the payment step. Going back
 * therefore finds the earlier input again.
 */
import dayjs from 'dayjs';
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { LoadFailure } from '../../../../shared/display/LoadFailure';
import { useFetched } from '../../../../shared/hooks/useFetched';
import { Button } from '../../../../shared/kit/Button';
import { Radio } from '../../../../shared/kit/Checkbox';
import { LoadingDots } from '../../../../shared/kit/Loading';
import { TextArea } from '../../../../shared/kit/TextArea';
import { TextField } from '../../../../shared/kit/TextField';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { StoreSubscriptions } from '../storeSubscriptions';
import { texts } from '../texts';
import { formatPlan } from './formatTerm';
import { GiftDate } from './GiftDate';
import { SubscriptionCheckoutHeader } from './SubscriptionCheckoutHeader';
import { SubscriptionCheckoutService } from './subscriptionCheckoutService';

/**
 * Inclusive: 250 characters pass, 251 block a gift. `length` counts UTF-16 units, so one emoji
 * takes two or more.
 */
const MAX_MESSAGE_LENGTH = 250;

/** Second step: plan and, for a gift, recipient, message and date. */
export const SubscriptionCheckoutSelect = observer(function SubscriptionCheckoutSelect() {
  const { analytics, config, get } = useServices();
  const flow = get(SubscriptionCheckoutService);
  const { path, ...stored } = flow.data;
  const isGift = path === 'gifting';
  // Needs both a gift and the configuration flag. Without it, the date state exists but is neither
  // shown nor sent.
  const showDateSelection = isGift && config.subscriptions.showDateSelection;
  const { disclaimer, form } = texts.subscriptions.select;
  const { value: plans, failure, retry } = useFetched('plans', () => get(StoreSubscriptions).getStoreSubscriptions());
  // Restores the selection after "Back" from the payment.
  const [selectedId, setSelectedId] = useState(stored.selectedSubscription?.id);
  const [email, setEmail] = useState(stored.email ?? '');
  const [customMessage, setMessage] = useState(stored.customMessage ?? '');
  // Without a stored date, `dayjs(undefined)` gives the present moment, so the default is today.
  // The time is cut off because `submit` compares the date with the start of the day.
  const [date, setDate] = useState(() => dayjs(stored.date).startOf('day'));

  // Falls back to the first plan if nothing was chosen or the stored plan is no longer offered.
  // Undefined while loading or for an empty list, which keeps the button disabled.
  const selectedSubscription = plans?.find(({ id }) => id === selectedId) ?? plans?.[0];
  const isTooLong = customMessage.length > MAX_MESSAGE_LENGTH;
  // A message of 12 characters starts with "12/250". The same text serves as help and, once the
  // message is too long, as the error.
  const length = `${customMessage.length}/${MAX_MESSAGE_LENGTH} ${form.customMessageCharacters}`;
  // Compares whole days, so today is still valid. Computed anew on each render.
  const isPast = date.isBefore(dayjs(), 'day');

  function submit(event: FormEvent) {
    event.preventDefault();
    // Determined again on submission, since the button's state reflects the day of the last
    // render.
    const today = dayjs().startOf('day');
    // The page was open past midnight. The new object triggers a render, which shows the error.
    if (showDateSelection && date.isBefore(today)) return setDate(date.clone());
    if (!selectedSubscription) return;
    const { id: subscription_id, name: subscription_name } = selectedSubscription;
    analytics.logSegmentEvent('subscription.select_subscription_type', { subscription_id, subscription_name });
    // A personal purchase, or a gift without date selection, is dated today, whatever the date
    // state contains.
    const day = (showDateSelection ? date : today).format('YYYY-MM-DD');
    // Stores the plan, which the payment step requires to be valid. Email and message are passed
    // for a personal purchase too, but `pay` uses them for gifts alone.
    flow.goTo('payment', { selectedSubscription, customMessage, date: day, email });
  }

  return (
    <>
      <SubscriptionCheckoutHeader step="select" path={path} />
      {failure ? <LoadFailure onRetry={retry} /> : !plans && <LoadingDots />}
      {plans && (
        <form className="subscription-form" onSubmit={submit}>
          <fieldset className="subscription-plans">
            <legend>{form.selectSubscription}</legend>
            {plans.map((plan) => (
              <Radio
                key={plan.id}
                name="subscription"
                labelText={formatPlan(plan)}
                checked={plan.id === selectedSubscription?.id}
                onChange={() => setSelectedId(plan.id)}
              />
            ))}
          </fieldset>
          <small className="subscription-terms">
            <Markup html={disclaimer} />
          </small>
          {isGift && (
            <>
              <TextField
                type="email"
                label={form.emailLabel}
                placeholder={form.emailPlaceholder}
                required
                value={email}
                onChange={({ target }) => setEmail(target.value.trim())}
              />
              {showDateSelection && (
                <GiftDate value={date} error={isPast ? form.errors.dateSelect : ''} onChange={setDate} />
              )}
              <TextArea
                label={form.customMessageLabel}
                help={isTooLong ? undefined : length}
                error={isTooLong && length}
                value={customMessage}
                onChange={({ target }) => setMessage(target.value)}
              />
            </>
          )}
          <Button
            type="submit"
            disabled={!selectedSubscription || (isGift && (!email || isTooLong || (showDateSelection && isPast)))}
          >
            {form.submit}
          </Button>
        </form>
      )}
    </>
  );
});
