/*
 * Lays out the name and address inputs with placeholders and spoken labels that are built locally
 * by `words` and not by the `signUp` object. Values and rules are registered with `signUp.form`
 * under `delivery_address`, so this component keeps no state of its own. Settings decide which
 * parts are required and whether a third street line appears.
 */
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import { NameFields } from './NameFields';
import { CityField, PostalCodeField, ProvinceField } from './townFields';
import type { SignUp } from './useSignUp';

/** Names and the whole address, each in a field of its own. */
export function OlderAddress({ signUp }: { signUp: SignUp }) {
  const { config } = useServices();
  const { field } = signUp.form;
  const required = config.requireAddressDuringRegistration;
  // The postal code can be required on its own, so its label may carry the required mark while the
  // city's doesn't.
  const isPostalCodeRequired = required || config.requirePostalCodeDuringRegistration;
  const { addressLine1, addressLine2, addressLine3, aria, city, postalCode, requiredForm, streetAddress } = texts;
  // Marks a required field twice: with an asterisk for the eye and with the `aria.required` text
  // for screen readers. For example, `words('City', true)` gives the placeholder "City *" and a
  // spoken label of "City" followed by that text, while `words('City', false)` gives "City" for
  // both. `spoken` replaces the label only in the spoken version.
  const words = (label: string, isRequired: boolean, spoken = label) => ({
    placeholder: isRequired ? `${label} *` : label,
    'aria-label': isRequired ? `${spoken} ${aria.required}` : spoken,
  });
  // A null limit in the settings is turned into undefined, which leaves the street lines
  // unlimited.
  const line = { maxLength: config.deliveryAddressFieldsMaxLength ?? undefined };
  return (
    <>
      <NameFields signUp={signUp} isOlder />
      <TextField
        {...line}
        label={addressLine1}
        {...words(addressLine1, required, `${addressLine1} ${streetAddress}`)}
        required={required}
        autoComplete="address-line1"
        {...field('delivery_address.address1', (street) => Boolean(street) || !required || requiredForm.address)}
      />
      <TextField
        {...line}
        label={addressLine2}
        placeholder={addressLine2}
        autoComplete="address-line2"
        {...field('delivery_address.address2')}
      />
      {config.profileAddress.showAddress3Field && (
        <TextField
          {...line}
          label={addressLine3}
          placeholder={addressLine3}
          autoComplete="address-line3"
          {...field('delivery_address.address3')}
        />
      )}
      <div className="account-form-row">
        <CityField signUp={signUp} {...words(city, required)} />
        <PostalCodeField signUp={signUp} {...words(postalCode, isPostalCodeRequired)} />
      </div>
      <ProvinceField
        signUp={signUp}
        label={texts.selectAProvince}
        help={config.enableDefaultStoreFromAddress && texts.defaultStoreFromAddress}
      />
    </>
  );
}
