/*
 * Draws the inputs for a `ContactRecord` on top of a form object that the caller owns; nothing is
 * saved here. Text inputs are registered through one helper that derives label, error and
 * validation from a few options, while province and phone numbers go through `Controller`. Address
 * inputs appear for deliveries only, and the phone inputs follow the configuration. The radio
 * beside each number writes `primary_number_key`, which in turn decides which number is mandatory.
 */
import { observer } from 'mobx-react-lite';
import type { Ref } from 'react';
import { Controller, type UseFormReturn } from 'react-hook-form';
import { PhoneInput } from '../../../../shared/forms/PhoneInput';
import { ProvinceSelect } from '../../../../shared/forms/ProvinceSelect';
import { matchesPattern } from '../../../../shared/forms/patterns';
import { postalCodeInput } from '../../../../shared/forms/postalCode';
import { Radio } from '../../../../shared/kit/Checkbox';
import { TextArea } from '../../../../shared/kit/TextArea';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import type { ContactRecord } from './contactRecord';
import { texts } from './texts';

interface ContactFieldsProps {
  form: UseFormReturn<ContactRecord>;
  isDelivery: boolean;
  ref: Ref<HTMLDivElement>;
}

/** Form for the contact and, for deliveries, the address. */
export const ContactFields = observer(function ContactFields({ form, isDelivery, ref }: ContactFieldsProps) {
  const { config, mobileService } = useServices();
  const { control, formState, register, setValue, watch } = form;
  const { requiredForm } = texts;
  // `watch` renders the component again when another number is preferred, so the required marks
  // and the phone rules below follow the choice.
  const preferred = watch('primary_number_key');

  // Builds the props for one input of `delivery_address`. `message` has two jobs: its presence
  // makes the field required, and it is the error text shown. `maxLength` is passed to the input
  // but isn't checked by the validation, and `null` from the configuration becomes `undefined`.
  const text = (
    field: keyof ContactRecord['delivery_address'],
    label: string,
    { message, pattern = '.*', maxLength }: { message?: string; pattern?: string; maxLength?: number | null } = {},
  ) => {
    // Without a message every value passes, even if a pattern is given. With a message the trimmed
    // value must be non-empty and match: "   " becomes "" and fails, while " Ann " is tested as
    // "Ann" and passes the default pattern.
    const isValid = (value?: string | null) =>
      !message || Boolean(value?.trim() && matchesPattern(pattern, value.trim()));
    return {
      label,
      required: Boolean(message),
      error: formState.errors.delivery_address?.[field]?.message,
      ...register(`delivery_address.${field}`, { validate: (value) => isValid(value) || message }),
      maxLength: maxLength ?? undefined,
    };
  };
  const lineLength = config.deliveryAddressFieldsMaxLength;
  const isPhone = (digits: string) => matchesPattern(config.phoneNumberPattern, digits);

  return (
    <div ref={ref} className="contact-fields">
      <TextField
        {...text('first_name', texts.firstName, { message: requiredForm.firstName, maxLength: config.maxNameLength })}
        autoComplete="given-name"
      />
      <TextField
        {...text('last_name', texts.lastName, { message: requiredForm.lastName, maxLength: config.maxNameLength })}
        autoComplete="family-name"
      />
      {isDelivery && (
        <>
          <TextField {...text('company_name', texts.company)} autoComplete="organization" />
          <TextField
            {...text('address1', texts.addressLine1, { message: requiredForm.address, maxLength: lineLength })}
            autoComplete="address-line1"
          />
          <TextField {...text('address2', texts.addressLine2)} autoComplete="address-line2" />
          <TextField
            {...text('city', texts.city, { message: requiredForm.city, maxLength: config.formFieldMaxLengths.city })}
            autoComplete="address-level2"
          />
          <Controller
            control={control}
            name="delivery_address.province"
            rules={{ required: requiredForm.province }}
            render={({ field, fieldState }) => (
              <ProvinceSelect required error={fieldState.error?.message} hideLabel={false} {...field} />
            )}
          />
          <TextField
            {...text('postal_code', texts.postalCode, {
              message: requiredForm.postalCode,
              pattern: config.postalCodePattern,
            })}
            {...postalCodeInput(config)}
          />
        </>
      )}
      {/* Includes numbers that are read-only in the profile, because an order requires one. */}
      {config.deliveryAddressPhoneNumberFields.map(({ key, label }) => {
        // The preferred number must match the phone pattern. Any other number may stay empty, but
        // once something is entered it has to match too, so a half-typed second number also blocks
        // the form.
        const isPreferred = key === preferred;
        return (
          <div key={key} className="contact-fields-phone">
            <Controller
              control={control}
              name={`phones.${key}`}
              rules={{ validate: (digits) => isPhone(digits) || (!digits && !isPreferred) || requiredForm.phone }}
              render={({ field, fieldState }) => (
                <PhoneInput
                  label={label}
                  required={isPreferred}
                  error={fieldState.error?.message}
                  {...field}
                  onChange={(digits) => {
                    // The form gets the digits first. Then, if no number is preferred yet, the one
                    // being typed becomes the preferred one; an existing choice is left alone.
                    // `shouldDirty` makes this automatic choice count as a change by the shopper,
                    // as a click on the radio would.
                    field.onChange(digits);
                    if (!preferred) setValue('primary_number_key', key, { shouldDirty: true });
                  }}
                />
              )}
            />
            <Radio
              labelText={mobileService.isMobile ? texts.preferred : texts.markAsPreferred}
              value={key}
              {...register('primary_number_key')}
            />
          </div>
        );
      })}
      {isDelivery && !config.disableDeliveryInstructions && (
        <TextArea
          {...text('instructions', texts.deliveryInstructions, { maxLength: config.deliveryNoteMaxLength })}
          placeholder={texts.deliveryInstructionsPlaceholder}
          rows={3}
          counter={config.showDeliveryNoteCharLimit && Boolean(watch('delivery_address.instructions'))}
        />
      )}
    </div>
  );
});
