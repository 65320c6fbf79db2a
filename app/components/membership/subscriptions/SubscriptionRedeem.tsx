import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { SectionTitle } from '../../../shared/kit/SectionTitle';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { REDEEM_SUBSCRIPTION, StoreSubscriptions } from './storeSubscriptions';
import { texts } from './texts';

interface SubscriptionRedeemProps {
  initialSubscriptionCode: string;
  onSuccess: () => void;
}

/** Redeems a gift code. */
export const SubscriptionRedeem = observer(function SubscriptionRedeem(props: SubscriptionRedeemProps) {
  const { get, loadingModule } = useServices();
  const [code, setCode] = useState(props.initialSubscriptionCode);
  const [isRefused, setRefused] = useState(false);
  const isLoading = loadingModule.isLoading(REDEEM_SUBSCRIPTION);
  const { subscriptionPage: own } = texts;

  function redeem(event: FormEvent) {
    event.preventDefault();
    if (!isLoading)
      get(StoreSubscriptions)
        .redeemSubscription(code)
        .then(props.onSuccess, () => setRefused(true));
  }

  return (
    <section>
      <SectionTitle text={own.sectionRedeemTitle} />
      <form noValidate onSubmit={redeem}>
        <TextField
          size="small"
          label={own.enterCode}
          placeholder={own.enterCodePlaceholder}
          required
          disabled={isLoading}
          error={isRefused && own.errorMsg}
          value={code}
          onChange={({ target }) => {
            setCode(target.value);
            setRefused(false);
          }}
        />
        <Button type="submit" loading={isLoading}>
          {own.submit}
        </Button>
      </form>
    </section>
  );
});
