/*
 * Renders the name inputs, the street lines, city, postal code and province as separate inputs of
 * one form. Nothing is stored or sent here: each street line registers its own `delivery_address`
 * path with `signUp.form`, and the shared field components do the same for the rest. The form that
 * owns `signUp` submits the collected values.
 */
import { observer } from 'mobx-react-lite';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import { CityField, PostalCodeField, ProvinceField } from './addressFields';
import { NameFields } from './NameFields';
import type { SignUp } from './useSignUp';

/** Separate fields for the name and each part of the address. */
export const LegacyAddress = observer(function LegacyAddress({ signUp }: { signUp: SignUp }) {
  const { config } = useServices();
  const { field } = signUp.form;
  // Of the street lines, only the first follows this flag. When it is on, an empty value yields
  // the `requiredForm.address` text; when it is off, an empty value passes because `!required` is
  // true.
  const required = config.requireAddressDuringRegistration;
  const { addressLine1, addressLine2, addressLine3, requiredForm, streetAddress } = texts;
  // A null limit becomes undefined, so the street lines then get no `maxLength`.
  const line = { maxLength: config.deliveryAddressFieldsMaxLength ?? undefined };
  return (
    <>
      <NameFields signUp={signUp} />
      <TextField
        {...line}
        {...signUp.getLabelProps(addressLine1, required, `${addressLine1} ${streetAddress}`)}
        autoComplete="address-line1"
        {...field('delivery_address.address1', (street) => Boolean(street) || !required || requiredForm.address)}
      />
      <TextField
        {...line}
        {...signUp.getLabelProps(addressLine2, false)}
        autoComplete="address-line2"
        {...field('delivery_address.address2')}
      />
      {config.profileAddress.showAddress3Field && (
        <TextField
          {...line}
          {...signUp.getLabelProps(addressLine3, false)}
          autoComplete="address-line3"
          {...field('delivery_address.address3')}
        />
      )}
      <div className="account-form-row">
        <CityField signUp={signUp} />
        <PostalCodeField signUp={signUp} />
      </div>
      <ProvinceField
        signUp={signUp}
        label={texts.selectAProvince}
        help={config.enableDefaultStoreFromAddress && texts.defaultStoreFromAddress}
      />
    </>
  );
});
