/*
 * Renders the delivery and billing addresses of the profile form. Both sections bind their fields
 * to the surrounding form by name, and each name is a path into `ProfileValues`. The config
 * decides which delivery fields are shown, labelled or locked, and the content of the first two
 * address lines can lock the third one as well.
 */
import { observer } from 'mobx-react-lite';
import { useFormContext } from 'react-hook-form';
import { postalCodeInput } from '../../../shared/forms/postalCode';
import { Alert } from '../../../shared/kit/Alert';
import { useServices } from '../../../shell/services';
import { joinLabels, ProfileField, ProvinceField, Section } from './fields';
import type { ProfileValues } from './profileValues';
import { texts } from './texts';

export const ContactAddressSection = observer(function ContactAddressSection() {
  const { config } = useServices();
  const { displayDeliveryAddressNames, enableMultipleDeliveryAddresses, maxNameLength } = config;
  // `disabledFields` locks the names, city, province and postal code, but not the address lines,
  // which have the two settings before it. The rest, in `shown`, controls visibility and labels.
  const { disableAddress1xor3, disableAddress2xor3, disabledFields, ...shown } = config.profileAddress;
  const { watch } = useFormContext<ProfileValues>();
  const [address1, address2] = watch(['delivery_address.address1', 'delivery_address.address2']);
  // `addressUpdateProfileInfo` appears as a hint below the fields only if it has text, several
  // delivery addresses are enabled and the fields aren't locked.
  const { aria, address, addressUpdateProfileInfo } = texts;
  const label = (text: string) => (shown.showAllAddressLabels ? text : undefined);
  // A `null` in the config becomes `undefined`, which React leaves out as an attribute.
  const line = { maxLength: config.deliveryAddressFieldsMaxLength ?? undefined };
  return (
    <Section title={enableMultipleDeliveryAddresses ? texts.contactAddress : texts.deliveryAddress}>
      {displayDeliveryAddressNames && (
        <>
          <ProfileField
            name="delivery_address.first_name"
            label={texts.firstName}
            aria-label={joinLabels(address, aria.firstName)}
            autoComplete="shipping given-name"
            maxLength={maxNameLength}
            disabled={disabledFields}
          />
          <ProfileField
            name="delivery_address.last_name"
            label={texts.lastName}
            aria-label={joinLabels(address, aria.lastName)}
            autoComplete="shipping family-name"
            maxLength={maxNameLength}
            disabled={disabledFields}
          />
        </>
      )}
      <ProfileField
        name="delivery_address.address1"
        label={label(texts.addressLine1) ?? texts.streetAddress}
        autoComplete="shipping address-line1"
        disabled={disableAddress1xor3}
        {...line}
      />
      {shown.showAddress2Field && (
        <ProfileField
          name="delivery_address.address2"
          label={label(texts.addressLine2)}
          aria-label={aria.secondAddress}
          autoComplete="shipping address-line2"
          disabled={disableAddress2xor3}
          {...line}
        />
      )}
      {shown.showAddress3Field && (
        <ProfileField
          name="delivery_address.address3"
          label={label(texts.addressLine3)}
          aria-label={aria.secondAddress}
          autoComplete="shipping address-line3"
          disabled={Boolean((disableAddress1xor3 && address1) || (disableAddress2xor3 && address2))}
          {...line}
        />
      )}
      <ProfileField
        name="delivery_address.city"
        label={texts.city}
        autoComplete="shipping address-level2"
        maxLength={config.formFieldMaxLengths.city ?? undefined}
        disabled={disabledFields}
      />
      <ProvinceField
        name="delivery_address.province"
        autoComplete="shipping address-level1"
        disabled={disabledFields}
      />
      <ProfileField
        name="delivery_address.postal_code"
        label={texts.postalCode}
        required={config.requirePostalCodeDuringRegistration}
        disabled={disabledFields}
        {...postalCodeInput(config)}
        autoComplete="shipping postal-code"
      />
      {addressUpdateProfileInfo && enableMultipleDeliveryAddresses && !disabledFields && (
        <Alert>{addressUpdateProfileInfo}</Alert>
      )}
    </Section>
  );
});

/**
 * The locks of `profileAddress` don't apply here. The `billing` prefix lets browsers tell these
 * fields from the delivery address on the same page; for the postal code it is set after the
 * spread, so that it wins over a value from `postalCodeInput`.
 */
export const BillingAddressSection = observer(function BillingAddressSection() {
  const { config } = useServices();
  return (
    <Section title={texts.billingAddress}>
      <ProfileField name="billing_address.address1" label={texts.streetAddress} autoComplete="billing street-address" />
      <ProfileField name="billing_address.city" label={texts.city} autoComplete="billing address-level2" />
      <ProvinceField name="billing_address.province" autoComplete="billing address-level1" />
      <ProfileField
        name="billing_address.postal_code"
        label={texts.postalCode}
        {...postalCodeInput(config)}
        autoComplete="billing postal-code"
      />
    </Section>
  );
});
