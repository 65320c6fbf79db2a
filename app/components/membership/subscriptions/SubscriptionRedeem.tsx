/*
 * Shows a form with one code field and sends the code to the store. The store's `isRedeeming` flag
 * disables the field and blocks a second submission, while the typed code and the error text stay
 * local. Success goes to the parent, and a failure appears at the field.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { isRejected } from '../../../platform/http/apiFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import { Button } from '../../../shared/kit/Button';
import { SectionTitle } from '../../../shared/kit/SectionTitle';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { StoreSubscriptions } from './storeSubscriptions';
import { texts } from './texts';

interface SubscriptionRedeemProps {
  initialSubscriptionCode: string;
  onSuccess: () => void;
}

/** Redeems a gift code. */
export const SubscriptionRedeem = observer(function SubscriptionRedeem(props: SubscriptionRedeemProps) {
  const { get } = useServices();
  // The prop is just the starting value. Later changes to it don't overwrite what the shopper
  // typed.
  const [code, setCode] = useState(props.initialSubscriptionCode);
  const [error, setError] = useState('');
  const isLoading = get(StoreSubscriptions).isRedeeming;
  const { subscriptionPage: labels } = texts;

  function redeem(event: FormEvent) {
    // Keeps the browser from submitting the form itself, which would reload the page.
    event.preventDefault();
    if (!isLoading)
      get(StoreSubscriptions)
        .redeemSubscription(code)
        .then(props.onSuccess, (failure) => setError(isRejected(failure) ? labels.errorMsg : getErrorText(failure)));
  }

  return (
    <section>
      <SectionTitle text={labels.sectionRedeemTitle} />
      <form noValidate onSubmit={redeem}>
        <TextField
          size="small"
          label={labels.enterCode}
          placeholder={labels.enterCodePlaceholder}
          required
          disabled={isLoading}
          error={error}
          value={code}
          onChange={({ target }) => {
            setCode(target.value);
            // The error belongs to the code that was sent, so it disappears with the first edit.
            setError('');
          }}
        />
        <Button type="submit" loading={isLoading}>
          {labels.submit}
        </Button>
      </form>
    </section>
  );
});
