/*
 * Renders the contact details, phone numbers and personal details of the profile form. Simple text
 * fields register themselves through `ProfileField`. Phone numbers, the preferred number, birthday
 * and gender go through `Controller`, which hands a value and a change callback to components that
 * need them or that convert the value on the way.
 */
import { observer } from 'mobx-react-lite';
import { use } from 'react';
import { Controller, useFormContext } from 'react-hook-form';
import { PhoneInput } from '../../../shared/forms/PhoneInput';
import { PreferredPhoneNumberSelect } from '../../../shared/forms/PreferredPhoneNumberSelect';
import { RadioGroup } from '../../../shared/kit/RadioGroup';
import { TextField } from '../../../shared/kit/TextField';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { joinLabels, ProfileErrors, ProfileField, Section } from './fields';
import { fromDateField, isPhoneRequired, type ProfileValues, toDateField } from './profileValues';
import { texts } from './texts';

/**
 * Builds the spoken name from the page, the section, the field and the required mark. The first
 * name becomes "Profile Contact Information First name Required"; for an optional phone number the
 * last part is `false`, and `joinLabels` drops it.
 */
const getContactLabel = (field: string, isRequired = true) =>
  joinLabels(texts.profile, texts.aria.contactInformation, field, isRequired && texts.aria.required);

/**
 * The last name can be read-only as well as disabled. A read-only input can still get the focus
 * and show its error, whereas `ProfileField` hides the error of a disabled one. The loyalty card
 * is a plain `TextField` that isn't registered: it only displays the number, which stays among the
 * form values.
 */
export const ContactInformationSection = observer(function ContactInformationSection() {
  const { config } = useServices();
  const { profile, maxEmailLength, maxNameLength } = config;
  // Reads without subscribing, which is enough for a card number that can't be edited here.
  const { getValues } = useFormContext<ProfileValues>();
  const { aria, email, firstName, lastName, loyaltyCard, requiredFieldsMessage } = texts;
  return (
    <Section title={texts.contactInformation}>
      <p>{requiredFieldsMessage}</p>
      <ProfileField
        name="first_name"
        label={firstName}
        aria-label={getContactLabel(aria.firstName)}
        placeholder={firstName}
        autoComplete="given-name"
        maxLength={maxNameLength}
        disabled={profile.disabledNameFields}
        required
      />
      <ProfileField
        name="last_name"
        label={lastName}
        aria-label={getContactLabel(aria.lastName)}
        placeholder={lastName}
        autoComplete="family-name"
        maxLength={maxNameLength}
        readOnly={config.disableInput.last_name}
        disabled={profile.disabledNameFields}
        required
      />
      <ProfileField
        name="email"
        type="email"
        label={email}
        aria-label={getContactLabel(aria.email)}
        placeholder={email}
        autoComplete="email"
        maxLength={maxEmailLength}
        disabled={profile.disabledEmailField}
        required
      />
      {config.deliveryAddressPhoneNumberFields.length > 0 && <PhoneNumbers />}
      {profile.showLoyaltyReadOnly && (
        <TextField
          label={loyaltyCard}
          aria-label={aria.loyaltyCard}
          value={getValues('loyalty_card_number')}
          disabled
        />
      )}
    </Section>
  );
});

/**
 * Each number is stored by its key, so `mobile_phone_number` has the name
 * `phone_numbers.mobile_phone_number`, which is also the key of its error.
 */
const PhoneNumbers = observer(function PhoneNumbers() {
  const { config } = useServices();
  const { control, watch } = useFormContext<ProfileValues>();
  const errors = use(ProfileErrors);
  // Subscribes to the whole form, because `isPhoneRequired` gets all values and its answer may
  // change with an edit elsewhere.
  const form = watch();
  return (
    <fieldset>
      <legend>{texts.phoneNumbers}</legend>
      {config.deliveryAddressPhoneNumberFields.map(({ key, label, disabled }) => {
        // Used for both the input and its spoken name, so that the two agree.
        const isRequired = isPhoneRequired(key, form, config);
        // The opt-in messages for SMS surround the mobile number only.
        const isMobile = key === 'mobile_phone_number';
        return (
          <div key={key} className="profile-phone">
            {isMobile && <Markup html={config.profileSMSOptInMsgOne} />}
            <Controller
              control={control}
              name={`phone_numbers.${key}`}
              render={({ field }) => (
                <PhoneInput
                  {...field}
                  label={label}
                  aria-label={getContactLabel(label, isRequired)}
                  error={errors[field.name]}
                  disabled={disabled}
                  required={isRequired}
                />
              )}
            />
            {isMobile && <Markup html={config.profileSMSOptInMsgTwo} />}
          </div>
        );
      })}
      <Controller
        control={control}
        name="primary_number_key"
        render={({ field }) => <PreferredPhoneNumberSelect {...field} hideLabel={false} />}
      />
    </fieldset>
  );
});

/**
 * The form holds the birthday as month/day/year, but a date input needs year-month-day:
 * "01/05/1990" is shown as "1990-01-05", and choosing "1990-02-03" stores "02/03/1990". The
 * converted `value` and `onChange` must stay after `{...field}`, or the raw ones would replace
 * them. A stored text that can't be converted, such as "13/05/1990", leaves the input blank, but
 * stays in the form until the shopper picks a date.
 */
export const PersonalInformationSection = observer(function PersonalInformationSection() {
  const { showBirthday, showGender } = useServices().config.profilePersonalDetails;
  const { control } = useFormContext<ProfileValues>();
  // `gender` is used twice: as a visible label that screen readers skip, and as the hidden legend
  // that they announce. Without `aria-hidden` it would be read twice.
  const { birthday, female, gender, male, personalInformation } = texts;
  return (
    <Section title={personalInformation}>
      {showBirthday && (
        <Controller
          control={control}
          name="birthday"
          render={({ field }) => (
            <TextField
              {...field}
              type="date"
              label={birthday}
              placeholder="yyyy-mm-dd"
              autoComplete="bday"
              value={toDateField(field.value)}
              onChange={({ target }) => field.onChange(fromDateField(target.value))}
            />
          )}
        />
      )}
      {showGender && (
        <div className="kit-field">
          <span className="kit-field-label" aria-hidden="true">
            {gender}
          </span>
          <Controller
            control={control}
            name="gender"
            render={({ field }) => (
              <RadioGroup
                legend={gender}
                hideLegend
                direction="row"
                options={[
                  { value: 'male', label: male },
                  { value: 'female', label: female },
                ]}
                value={field.value}
                onChange={field.onChange}
              />
            )}
          />
        </div>
      )}
    </Section>
  );
});
