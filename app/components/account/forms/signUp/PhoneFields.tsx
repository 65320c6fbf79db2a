/*
 * Provides the phone inputs of the two registration forms. One variant shows a single mandatory
 * number, the other one entry per configured number plus a select for the preferred one. Both keep
 * their values in `signUp.form` under the configured keys; in the second variant
 * `primary_number_key` links the entries, the select and the required mark.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Controller } from 'react-hook-form';
import { PhoneInput, phoneDigits } from '../../../../shared/forms/PhoneInput';
import { PreferredPhoneNumberSelect } from '../../../../shared/forms/PreferredPhoneNumberSelect';
import { matchesPattern } from '../../../../shared/forms/patterns';
import { TextField } from '../../../../shared/kit/TextField';
import type { PhoneField } from '../../../../shell/config/builtin/shopping';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import type { SignUp } from './useSignUp';

/** The improved form has a single phone number. */
export const SinglePhoneField = observer(function SinglePhoneField({ signUp }: { signUp: SignUp }) {
  const { control, getError } = signUp.form;
  // Only the first configured number is used. An empty list leaves `phone` undefined, and then
  // nothing is rendered.
  const [phone] = useServices().config.deliveryAddressPhoneNumberFields;
  if (!phone) return null;
  // The number must have exactly 10 digits as counted by `phoneDigits`. An untouched field is
  // undefined, becomes '' through the default, counts 0 digits and is rejected, so this field is
  // never optional.
  return (
    <Controller
      control={control}
      name={phone.key}
      rules={{ validate: (digits = '') => phoneDigits(digits).length === 10 || texts.requiredForm.phone }}
      render={({ field }) => (
        <PhoneInput
          {...field}
          value={field.value ?? ''}
          label={phone.label}
          help={phone.helpText}
          error={getError(phone.key)}
        />
      )}
    />
  );
});

/** The legacy form has all configured numbers. Only the preferred one is required. */
export const PhoneFields = observer(function PhoneFields({ signUp }: { signUp: SignUp }) {
  const { config } = useServices();
  const { control, watch } = signUp.form;
  const { deliveryAddressPhoneNumberFields, phone, phoneDisplayNonePreferred } = config;
  // Without a select, the required number is fixed by the settings. Otherwise `watch` renders
  // again when the choice changes, so the required mark and rule move to the newly preferred
  // number.
  const preferred = phoneDisplayNonePreferred ? phone.defaultRequired : watch('primary_number_key');
  return (
    <>
      {deliveryAddressPhoneNumberFields.map((field) => (
        <PhoneFieldEntry key={field.key} signUp={signUp} field={field} required={field.key === preferred} />
      ))}
      {!phoneDisplayNonePreferred && (
        <Controller
          control={control}
          name="primary_number_key"
          render={({ field }) => <PreferredPhoneNumberSelect {...field} hideLabel={false} />}
        />
      )}
    </>
  );
});

/**
 * One configured number. It may be hidden and merely mirror the value of another field, named by
 * `source`.
 */
const PhoneFieldEntry = observer(function PhoneFieldEntry({
  signUp,
  field,
  required,
}: {
  signUp: SignUp;
  field: PhoneField;
  required: boolean;
}) {
  const { phoneDisplayNonePreferred, phoneNumberMaxLength, phoneNumberPattern } = useServices().config;
  const { form } = signUp;
  const { key, label, helpText, hideInRegistrationForm, hideInRegistrationFormDuplicateValueKey: source } = field;
  const { getValues, setValue } = form;
  const copied = source && form.watch(source);
  // Keeps the mirrored number equal to its source, with '' for a source that has no value yet. The
  // effect must stay above the return for hidden fields, or these would no longer be filled.
  useEffect(() => {
    if (source) setValue(key, copied ?? '');
  }, [copied, key, setValue, source]);
  if (hideInRegistrationForm) return null;
  return (
    <TextField
      type="tel"
      autoComplete="tel-national"
      {...signUp.getLabelProps(label, required)}
      help={phoneDisplayNonePreferred && helpText}
      maxLength={Number(phoneNumberMaxLength)}
      {...form.field(key, (number) => {
        // An empty number is fine unless required, and an entered one must match the pattern. A
        // mismatch in an optional number yields false, which rejects it without a message.
        const isValid = number ? matchesPattern(phoneNumberPattern, number) : !required;
        return isValid || (required && texts.requiredForm.phone);
      })}
      // The first entered number becomes the preferred one.
      onInput={() => getValues('primary_number_key') || setValue('primary_number_key', key)}
    />
  );
});
