import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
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
  const [code, setCode] = useState(props.initialSubscriptionCode);
  const [isInvalid, setInvalid] = useState(false);
  const isLoading = get(StoreSubscriptions).isRedeeming;
  const { subscriptionPage: labels } = texts;

  function redeem(event: FormEvent) {
    event.preventDefault();
    if (!isLoading)
      get(StoreSubscriptions)
        .redeemSubscription(code)
        .then(props.onSuccess, () => setInvalid(true));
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
          error={isInvalid && labels.errorMsg}
          value={code}
          onChange={({ target }) => {
            setCode(target.value);
            setInvalid(false);
          }}
        />
        <Button type="submit" loading={isLoading}>
          {labels.submit}
        </Button>
      </form>
    </section>
  );
});
