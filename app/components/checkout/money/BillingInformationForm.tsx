/*
 * Renders the billing address as a fully controlled form: it has no state, and each edit goes to
 * the owner as a new address object that must come back through the props to become visible. The
 * fulfillment type decides whether the delivery address can be reused and whether the fields show.
 */
import { ProvinceSelect } from '../../../shared/forms/ProvinceSelect';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { TextField } from '../../../shared/kit/TextField';
import type { UserAddress } from '../../../shared/records/user';
import './BillingInformationForm.css';
import { texts } from './texts';

interface BillingInformationFormProps {
  title: string;
  billingAddress: UserAddress;
  /** The owner keeps the address, and the choice. */
  onChange: (address: UserAddress) => void;
  /**
   * Hides the fields except for pickup, where they show whatever this says. With any type other
   * than delivery the checkbox isn't offered.
   */
  sameAsDeliveryAddress: boolean;
  onSameAsDeliveryChange: (isSame: boolean) => void;
  fulfillmentType?: string | null;
  /** On phones. */
  condensed?: boolean;
}

/** Where the bill goes. */
export function BillingInformationForm(props: BillingInformationFormProps) {
  const { title, billingAddress, onChange, fulfillmentType, condensed } = props;
  const { sameAsDeliveryAddress, onSameAsDeliveryChange } = props;
  // Called as a plain function, not rendered as a component: a component created anew on each
  // render would remount the input and lose focus while typing. The spread keeps what isn't edited
  // here, such as `address2`.
  const field = (name: 'address1' | 'city' | 'postal_code', label: string, autoComplete: string) => (
    <TextField
      label={label}
      autoComplete={`billing ${autoComplete}`}
      required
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
        <div className="billing-information-fields">
          {field('address1', texts.streetAddress, 'address-line1')}
          {field('city', texts.city, 'address-level2')}
          <ProvinceSelect
            id="profileBillingAddressProvince"
            label={texts.province}
            hideLabel={false}
            required
            value={billingAddress.province ?? ''}
            onChange={(province) => onChange({ ...billingAddress, province })}
          />
          {field('postal_code', texts.zipCode, 'postal-code')}
        </div>
      )}
    </section>
  );
}
