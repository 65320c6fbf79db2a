/*
 * Renders the billing address fields and, for deliveries, a checkbox to reuse the delivery
 * address. The form keeps no values of its own: each input passes a changed copy of the address to
 * the parent, which has to hand it back through the props. The parent also decides when missing
 * fields are marked and when the first one gets the focus.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { ProvinceSelect } from '../../../shared/forms/ProvinceSelect';
import { postalCodeInput } from '../../../shared/forms/postalCode';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { TextField } from '../../../shared/kit/TextField';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { texts as gatewayTexts } from '../gateways/texts';
import './BillingInformationForm.css';
import { texts } from '../texts';

interface BillingInformationFormProps {
  title: string;
  billingAddress: UserAddress;
  /** The parent holds the address and the checkbox state. */
  onChange: (address: UserAddress) => void;
  /**
   * Hides the address fields, except for pickup, where no delivery address can stand in.
   */
  sameAsDeliveryAddress: boolean;
  onSameAsDeliveryChange: (isSame: boolean) => void;
  /**
   * Only 'delivery' and 'pickup' are told apart. With other values there is no checkbox, and the
   * fields depend on `sameAsDeliveryAddress` alone.
   */
  fulfillmentType?: string | null;
  /** The layout for phones. */
  condensed?: boolean;
  /** Number of attempts to continue without a complete address. Each one focuses the first missing field. */
  failedAttempts?: number;
  /** Marks missing fields. */
  showsErrors?: boolean;
}

export const BillingInformationForm = observer(function BillingInformationForm(props: BillingInformationFormProps) {
  const { title, billingAddress, onChange, fulfillmentType, condensed, failedAttempts = 0 } = props;
  const { sameAsDeliveryAddress, onSameAsDeliveryChange, showsErrors } = props;
  const { config } = useServices();
  // Null while the fields are hidden, in which case there is nothing to focus.
  const fields = useRef<HTMLDivElement>(null);
  // Runs when the number changes, so the parent must raise it with each attempt: going from 1 to 2
  // moves the focus again, while 0 leaves it alone. Empty required inputs match `:invalid`, and
  // the query returns the first match in page order.
  useEffect(() => {
    if (failedAttempts) fields.current?.querySelector<HTMLElement>(':invalid')?.focus();
  }, [failedAttempts]);
  // A function that returns an element, not a component. A component defined during render would
  // be a new type each time, and the input would lose its focus on each keystroke. Spreading the
  // address keeps the other fields when one changes.
  const field = (name: 'address1' | 'city' | 'postal_code', label: string, autoComplete: string) => (
    <TextField
      label={label}
      {...(name === 'postal_code' && postalCodeInput(config))}
      autoComplete={`billing ${autoComplete}`}
      required
      error={showsErrors && !billingAddress[name]}
      value={billingAddress[name] ?? ''}
      onChange={(event) => onChange({ ...billingAddress, [name]: event.target.value })}
    />
  );
  return (
    <section className={`billing-information-form ${condensed ? 'billing-information-form--condensed' : ''}`}>
      <h1>{title}</h1>
      {fulfillmentType === 'delivery' && (
        <Checkbox
          labelText={texts.sameAsDeliveryAddress}
          checked={sameAsDeliveryAddress}
          onChange={(event) => onSameAsDeliveryChange(event.target.checked)}
        />
      )}
      {(!sameAsDeliveryAddress || fulfillmentType === 'pickup') && (
        <div ref={fields} className="billing-information-fields">
          {field('address1', texts.streetAddress, 'address-line1')}
          {field('city', texts.city, 'address-level2')}
          <ProvinceSelect
            id="profileBillingAddressProvince"
            label={texts.province}
            hideLabel={false}
            autoComplete="billing address-level1"
            required
            error={showsErrors && !billingAddress.province}
            value={billingAddress.province ?? ''}
            onChange={(province) => onChange({ ...billingAddress, province })}
          />
          {field('postal_code', gatewayTexts.creditCardFields.zipCode, 'postal-code')}
        </div>
      )}
    </section>
  );
});
