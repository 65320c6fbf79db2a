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

const FIELD_ID = 'registration-address';

/** The newer form asks for an address in one of three ways. */
export const ImprovedAddress = observer(function ImprovedAddress({ signUp }: { signUp: SignUp }) {
  const { enableDefaultStoreFromAddress, enableTrelliscoAddressAutocomplete, shoppingContextProcess } =
    useServices().config;
  const isWhole = Boolean(shoppingContextProcess.delivery?.requireFullAddress);
  const help = enableDefaultStoreFromAddress ? texts.defaultStoreFromAddress : undefined;
  if (enableTrelliscoAddressAutocomplete) return <SuggestedAddress {...{ signUp, isWhole, help }} />;
  return isWhole ? <FullAddress {...{ signUp, help }} /> : <PostalCode {...{ signUp, help }} />;
});

interface AddressProps {
  signUp: SignUp;
  help?: string;
}

/** The town of a postal code as the maker's location service knows it; nothing until it has answered. */
function useCityOfPostalCode(postalCode = '') {
  const { config } = useServices();
  const isComplete = /^\d{5}([-\s]*\d{4})?$/.test(postalCode);
  const isAsked = isComplete && Boolean(config.outsideHosts.locations);
  const { data } = useAddressAutocomplete({ query: postalCode }, { enabled: isAsked });
  const found = isComplete ? data : { options: [] };
  const [city = '', province = ''] = found?.options[0]?.detail.split(', ') ?? [];
  return { isKnown: Boolean(found), isUnknown: Boolean(isComplete && found && !city), city, province };
}

/** One field, whose suggestions are taken as they are. */
const SuggestedAddress = observer(function SuggestedAddress({
  signUp,
  isWhole,
  help,
}: AddressProps & { isWhole: boolean }) {
  const { requireAddressDuringRegistration: required } = useServices().config;
  const { control, getError, formState, getFieldState, getValues, setValue, trigger } = signUp.form;
  const [known] = useState(() => getValues('delivery_address'));
  /** Another address is typed over the chosen one, which counts again only when the field is left. */
  const isTyped = useRef(false);
  const town = useCityOfPostalCode(known.city && known.province ? undefined : known.postal_code);
  const name = 'delivery_address.postal_code';
  useEffect(() => {
    // The shopper may have chosen another address meanwhile.
    if (!town.city || getValues(name) !== known.postal_code) return;
    setValue('delivery_address.city', town.city);
    setValue('delivery_address.province', town.province);
  }, [getValues, known, setValue, town.city, town.province]);
  const { isTouched } = getFieldState(name, formState);
  return (
    <Controller
      control={control}
      name={name}
      rules={{ validate: (code) => (!isTyped.current && (Boolean(code) || !required)) || texts.requiredForm.address }}
      render={({ field }) => (
        <AddressAutocomplete
          selectId={FIELD_ID}
          name={name}
          label={texts.address}
          required={required}
          requireFullAddress={isWhole}
          initialOption={addressOption({
            ...known,
            city: known.city || town.city,
            province: known.province || town.province,
          })}
          selectAllOnFocus
          help={help}
          error={getError(name)}
          valid={Boolean((isTouched || formState.isSubmitted) && field.value)}
          onBlur={() => {
            isTyped.current = false;
            field.onBlur();
            if (formState.isSubmitted) void trigger(name);
          }}
          onTextChange={() => {
            isTyped.current = true;
          }}
          onAddressSelected={(chosen) => {
            isTyped.current = false;
            const { address_line_1 = '', city = '', state = '', zip_code = '' } = chosen?.location ?? {};
            setValue('delivery_address.address1', address_line_1);
            setValue('delivery_address.city', city);
            setValue('delivery_address.province', state);
            setValue(name, zip_code, { shouldValidate: true });
          }}
        />
      )}
    />
  );
});

/** Only the postal code: the town follows from it. */
function PostalCode({ signUp, help }: AddressProps) {
  const { getValues, setValue, trigger, watch } = signUp.form;
  const [known] = useState(() => getValues('delivery_address.postal_code'));
  const [postalCode = known, ...town] = watch(['address', 'delivery_address.city', 'delivery_address.province']);
  const { city, province, isKnown, isUnknown } = useCityOfPostalCode(postalCode);
  useEffect(() => {
    if (!isKnown) return;
    setValue('delivery_address.city', city);
    setValue('delivery_address.province', province);
    if (city || isUnknown) void trigger('address');
  }, [city, isKnown, isUnknown, province, setValue, trigger]);
  const place = town.filter(Boolean).join(', ');
  return (
    <PostalCodeField
      signUp={signUp}
      name="address"
      defaultValue={known}
      isNotFound={isUnknown}
      alwaysShowsErrors
      help={
        (place || help) && (
          <>
            {place && <strong className="account-form-place">{place}</strong>}
            {help}
          </>
        )
      }
    />
  );
}

/** A street with the suggestions of the places library, and fields for all that follows from it. */
const FullAddress = observer(function WholeAddress({ signUp, help }: AddressProps) {
  const { config } = useServices();
  const { control, getError, field, getValues, setValue } = signUp.form;
  const [known] = useState(() => getValues('delivery_address'));
  const { requireAddressDuringRegistration: required } = config;
  const name = 'delivery_address.address1';
  const settled = { shouldTouch: true, shouldValidate: true };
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
            initialAddress={known}
            error={getError(name)}
            onBlur={street.onBlur}
            onAddressSelected={({ address1, city, province_short, postal_code }, typed) => {
              street.onChange(address1 || typed);
              if (!city && !province_short && !postal_code) return;
              setValue('delivery_address.city', city, settled);
              setValue('delivery_address.province', province_short, settled);
              setValue('delivery_address.postal_code', postal_code, settled);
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
