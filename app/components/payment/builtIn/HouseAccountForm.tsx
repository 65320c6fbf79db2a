/*
 * Lets the shopper enter a house account number and reports mistakes once the field has been left.
 * The number lives in the payment of the host: each keystroke goes out through `updatePayment` and
 * comes back through `payment`. Validity is decided by `HouseAccountPayment`, the same check that
 * makes the payment ready.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { TextField } from '../../../shared/kit/TextField';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import type { GatewayFormHost } from '../core/paymentGateway';
import { getPaymentTypeLabel } from '../core/paymentTypes';
import { HouseAccountPayment } from './houseAccountPayment';
import { texts } from './texts';

/** Field for the house account number. */
export const HouseAccountForm = observer(function HouseAccountForm({ payment, updatePayment }: GatewayFormHost) {
  const services = useServices();
  const { config, get, lang } = services;
  const { maxHouseAccountLength: digitLength, shouldValidateHouseAccount: isValidated } = config;
  // Set on the first blur and not reset, so no error disturbs the first entry, but later
  // corrections are checked on each keystroke.
  const [isTouched, setTouched] = useState(false);
  // An empty string instead of undefined keeps the input controlled before a number is entered.
  const number = String(payment?.house_account?.id ?? '');
  const account = getPaymentTypeLabel(services, 'house_account');
  const isInvalid = isValidated && isTouched && !get(HouseAccountPayment).isValid(number);
  const { houseAccount, houseAccountInvalid } = texts.requiredForm;
  // The second message is added only if a pattern is configured. Both appear together, whichever
  // rule failed.
  const errors = [
    lang.templateAsString(houseAccount, { digitLength }),
    config.houseAccountRegexPattern && houseAccountInvalid,
  ];
  return (
    <>
      <h3>{lang.templateAsString(texts.enterAccount, { account })}</h3>
      <Markup html={texts.existingInstoreCustomers} />
      <TextField
        id="house-account-input"
        name="houseAccountNumber"
        label={account}
        hideLabel
        required
        placeholder={isValidated ? lang.templateAsString(texts.houseAccountDigits, { digitLength }) : account}
        maxLength={digitLength}
        inputMode={isValidated ? 'numeric' : undefined}
        value={number}
        error={isInvalid && errors.filter(Boolean).join('. ')}
        onChange={(event) => updatePayment?.({ house_account: { id: event.target.value } })}
        onBlur={() => setTouched(true)}
      />
    </>
  );
});
