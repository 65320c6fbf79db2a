/*
 * Collects the delivery address of a sign-up in one of three ways, chosen from the configuration.
 * Each variant writes into the form state of `signUp`, mostly under `delivery_address`, so the
 * rest of the sign-up needn't know which one was shown. `useCityOfPostalCode` supplies city and
 * state where there is only a postal code. The values present at mount are kept in `initial`,
 * because the form's own values change as the shopper chooses or types.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Controller } from 'react-hook-form';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import { AddressAutocomplete } from '../../../context/addressInput/AddressAutocomplete';
import { AddressAutocompleteInputImproved } from '../../../context/addressInput/AddressAutocompleteInputImproved';
import { useAddressAutocomplete } from '../../../context/addressInput/useAddressAutocomplete';
import { texts } from '../texts';
import { CityField, PostalCodeField, ProvinceField } from './addressFields';
import { addressOption } from './addressOption';
import type { SignUp } from './useSignUp';

/**
 * Used by `SuggestedAddress` and `FullAddress`, of which only one is rendered, so the two don't
 * clash.
 */
const FIELD_ID = 'registration-address';

/** Address fields of the improved form: a single field with suggestions, a full address or only a postal code. */
export const ImprovedAddress = observer(function ImprovedAddress({ signUp }: { signUp: SignUp }) {
  const { enableDefaultStoreFromAddress, enableTrelliscoAddressAutocomplete, shoppingContextProcess } =
    useServices().config;
  // Missing delivery settings count as not requiring a full address.
  const requiresFullAddress = Boolean(shoppingContextProcess.delivery?.requireFullAddress);
  const help = enableDefaultStoreFromAddress ? texts.defaultStoreFromAddress : undefined;
  // Suggestions take precedence over the other two variants. The need for a full address is then
  // passed on instead of deciding which component is shown.
  if (enableTrelliscoAddressAutocomplete) return <SuggestedAddress {...{ signUp, requiresFullAddress, help }} />;
  return requiresFullAddress ? <FullAddress {...{ signUp, help }} /> : <PostalCode {...{ signUp, help }} />;
});

interface AddressProps {
  signUp: SignUp;
  help?: string;
}

/** Looks up the city and state of a postal code with Trellisco's location service. */
function useCityOfPostalCode(postalCode = '') {
  const { config } = useServices();
  // Five digits or nine, so "12345", "123456789" and "12345-6789" are complete and "1234" is not.
  const isComplete = /^\d{5}([-\s]*\d{4})?$/.test(postalCode);
  const isEnabled = isComplete && Boolean(config.outsideHosts.locations);
  const { data } = useAddressAutocomplete({ query: postalCode }, { enabled: isEnabled });
  // An incomplete code counts as loaded with no options. This empties city and state instead of
  // keeping those of an earlier code.
  const result = isComplete ? data : { options: [] };
  // A detail of "Springfield, IL" gives the city "Springfield" and the province "IL". Without an
  // option both are empty.
  const [city = '', province = ''] = result?.options[0]?.detail.split(', ') ?? [];
  // While a complete code has no data yet, both flags are false, so callers can tell a pending
  // lookup from one that found nothing.
  return { isLoaded: Boolean(result), isNotFound: Boolean(isComplete && result && !city), city, province };
}

/** A single field whose suggestions are complete addresses. */
const SuggestedAddress = observer(function SuggestedAddress({
  signUp,
  requiresFullAddress,
  help,
}: AddressProps & { requiresFullAddress: boolean }) {
  const { requireAddressDuringRegistration: required } = useServices().config;
  const { control, getError, formState, getFieldState, getValues, setValue, trigger } = signUp.form;
  const [initial] = useState(() => getValues('delivery_address'));
  /** True while the typed text differs from the selected address. On blur the selected address is valid again. */
  const hasUnselectedText = useRef(false);
  // Only an address that lacks its city or state is looked up. Otherwise `undefined` becomes an
  // empty query, which is incomplete and starts no request.
  const location = useCityOfPostalCode(initial.city && initial.province ? undefined : initial.postal_code);
  const name = 'delivery_address.postal_code';
  useEffect(() => {
    // The shopper may have selected another address while the request was pending.
    if (!location.city || getValues(name) !== initial.postal_code) return;
    setValue('delivery_address.city', location.city);
    setValue('delivery_address.province', location.province);
  }, [getValues, initial, setValue, location.city, location.province]);
  const { isTouched } = getFieldState(name, formState);
  return (
    <Controller
      control={control}
      name={name}
      rules={{
        // Unselected text is an error even where the address is optional. Without such text, an
        // empty code passes only if no address is required.
        validate: (code) => (!hasUnselectedText.current && (Boolean(code) || !required)) || texts.requiredForm.address,
      }}
      render={({ field }) => (
        <AddressAutocomplete
          selectId={FIELD_ID}
          name={name}
          label={texts.address}
          required={required}
          requireFullAddress={requiresFullAddress}
          initialOption={addressOption({
            ...initial,
            city: initial.city || location.city,
            province: initial.province || location.province,
          })}
          selectAllOnFocus
          help={help}
          error={getError(name)}
          valid={Boolean((isTouched || formState.isSubmitted) && field.value)}
          onBlur={() => {
            // Must come before the calls below, because the validation they may start reads this
            // flag.
            hasUnselectedText.current = false;
            field.onBlur();
            // Removes the error that unselected text caused, as the selected address counts again.
            if (formState.isSubmitted) void trigger(name);
          }}
          onTextChange={() => {
            hasUnselectedText.current = true;
          }}
          onAddressSelected={(chosen) => {
            hasUnselectedText.current = false;
            // Without a location all four parts become empty, so clearing the selection also wipes
            // the address chosen before.
            const { address_line_1 = '', city = '', state = '', zip_code = '' } = chosen?.location ?? {};
            setValue('delivery_address.address1', address_line_1);
            setValue('delivery_address.city', city);
            setValue('delivery_address.province', state);
            // Comes last and validates, since the rule belongs to this name. By now the flag is
            // cleared and the other parts are up to date.
            setValue(name, zip_code, { shouldValidate: true });
          }}
        />
      )}
    />
  );
});

/** Only a postal code, from which city and state are derived. */
function PostalCode({ signUp, help }: AddressProps) {
  const { getValues, setValue, trigger, watch } = signUp.form;
  const [initial] = useState(() => getValues('delivery_address.postal_code'));
  // `address` is the code being typed and falls back to the initial one while it is undefined. The
  // other two watched values end up in `location`.
  const [postalCode = initial, ...location] = watch(['address', 'delivery_address.city', 'delivery_address.province']);
  const { city, province, isLoaded, isNotFound } = useCityOfPostalCode(postalCode);
  useEffect(() => {
    // Until there is a result, the form keeps the city and state it has.
    if (!isLoaded) return;
    // Empty values are written too: shortening "12345" to "1234" removes the place of the full
    // code.
    setValue('delivery_address.city', city);
    setValue('delivery_address.province', province);
    // Validates again now that the result of the lookup is known. An incomplete code has neither a
    // city nor `isNotFound`, so this effect doesn't validate it.
    if (city || isNotFound) void trigger('address');
  }, [city, isLoaded, isNotFound, province, setValue, trigger]);
  // "Springfield" and "IL" become "Springfield, IL". If both are empty, so is the label, and only
  // `help` is shown.
  const cityLabel = location.filter(Boolean).join(', ');
  return (
    <PostalCodeField
      signUp={signUp}
      name="address"
      defaultValue={initial}
      isNotFound={isNotFound}
      alwaysShowsErrors
      help={
        (cityLabel || help) && (
          <>
            {cityLabel && <strong className="account-form-place">{cityLabel}</strong>}
            {help}
          </>
        )
      }
    />
  );
}

/** A street with suggestions of the places library, which fill the other fields. */
const FullAddress = observer(function FullAddress({ signUp, help }: AddressProps) {
  const { config } = useServices();
  const { control, getError, field, getValues, setValue } = signUp.form;
  const [initial] = useState(() => getValues('delivery_address'));
  const { requireAddressDuringRegistration: required } = config;
  const name = 'delivery_address.address1';
  // Treats the filled fields as if the shopper had visited them, so their validation runs at once.
  const options = { shouldTouch: true, shouldValidate: true };
  return (
    <>
      <Controller
        control={control}
        name={name}
        rules={{ validate: (street) => Boolean(street) || !required || texts.requiredForm.address }}
        render={({ field: street }) => (
          <AddressAutocompleteInputImproved
            componentId={FIELD_ID}
            name={name}
            label={texts.address}
            placeholder={texts.address}
            required={required}
            initialAddress={initial}
            error={getError(name)}
            onBlur={street.onBlur}
            onAddressSelected={({ address1, city, province_short, postal_code }, typed) => {
              // Text without a matching street is kept as typed, so an address that isn't among
              // the suggestions can still be entered.
              street.onChange(address1 || typed);
              // Typed text brings no place with it and must not wipe fields that are already
              // filled. As soon as one of the parts is present, all three are overwritten, even
              // with empty values.
              if (!city && !province_short && !postal_code) return;
              setValue('delivery_address.city', city, options);
              setValue('delivery_address.province', province_short, options);
              setValue('delivery_address.postal_code', postal_code, options);
            }}
          />
        )}
      />
      <TextField
        label={texts.addressLine2}
        placeholder={texts.addressLine2Placeholder}
        autoComplete="address-line2"
        maxLength={config.deliveryAddressFieldsMaxLength ?? undefined}
        {...field('delivery_address.address2')}
      />
      <CityField signUp={signUp} />
      <div className="account-form-row">
        <ProvinceField signUp={signUp} />
        <PostalCodeField signUp={signUp} help={help} />
      </div>
    </>
  );
});
