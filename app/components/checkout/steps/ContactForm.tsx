/*
 * Collects the name and phone number for the order and stores them in the profile on request.
 * Opening the step resets the fields to the current contact. A submit runs the validators first:
 * invalid input goes to `onInvalid`, valid input to `save`, which updates the profile if the
 * checkbox is set, makes the values the new baseline of the form and hands them to `onSave`. A
 * failed profile update goes to `onError` instead, and the contact of the checkout stays as it
 * was.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Controller, useForm } from 'react-hook-form';
import { trackCheckout } from '../../../analytics/flows/trackCheckout';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { telephone } from '../../../shared/filters/text';
import { FormButtons, focusFirstInvalid } from '../../../shared/forms/FormButtons';
import { PhoneInput } from '../../../shared/forms/PhoneInput';
import { matchesPattern } from '../../../shared/forms/patterns';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import type { CheckoutContact } from '../../cart/order/orderChoices';
import { StepFrame } from '../core/StepFrame';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import './ContactForm.css';
import { texts } from './texts';

interface ContactFormProps extends StepProps {
  contact: CheckoutContact | null;
  onSave: (contact: CheckoutContact) => void;
  onError: (failure: unknown) => void;
}

/**
 * Profile field that receives the phone number if the contact doesn't name one.
 */
const DEFAULT_KEY = 'mobile_phone_number';

/** Empty strings, because `undefined` would keep the previous value of a field. */
const getFields = ({ first_name, last_name, phone_number }: CheckoutContact) => ({
  first_name: first_name ?? '',
  last_name: last_name ?? '',
  phone_number: phone_number ?? '',
});

/** Step for the person who picks the order up. */
export const ContactForm = observer(function ContactForm({ contact, onSave, onError, ...step }: ContactFormProps) {
  const { editMode, edit } = step;
  const services = useServices();
  const { auth, config, mobileService } = services;
  const { control, formState, getFieldState, handleSubmit, register, reset } = useForm<CheckoutContact>({
    shouldFocusError: false,
    values: getFields(contact ?? {}),
    // Keeps input until the shopper opens the step again, because the step may close by itself.
    resetOptions: { keepDirtyValues: true },
  });
  // With `disabledNameFields` this starts as false and the checkbox isn't rendered, so the step
  // then leaves the profile alone.
  const [updatesProfile, setUpdatesProfile] = useState(!config.profile.disabledNameFields);
  const { contactInformationDisclaimer: disclaimer } = config.newCheckoutFlow.checkoutPage;

  const form = useRef<HTMLFormElement>(null);
  useEffect(() => {
    if (!editMode || mobileService.isIOS()) return;
    const fields = [...(form.current?.querySelectorAll('input') ?? [])];
    // Picks the first input without a value, for example the phone number when both names are
    // filled in. If none is empty, the first input gets the focus.
    (fields.find(({ value }) => !value) ?? fields[0])?.focus();
  }, [editMode, mobileService]);

  function enterEditMode() {
    // Drops input that was never saved, which the `resetOptions` above protect when only `contact`
    // changes.
    reset(getFields(contact ?? {}), { keepDirtyValues: false });
    edit({ step: CHECKOUT_STEPS.CONTACT });
    trackCheckout(services, (analytics) => analytics.viewContactOptions());
  }

  const trackEdit = (success: boolean) =>
    trackCheckout(services, (analytics) => analytics.editContactOptions({ success }));

  function onInvalid() {
    // The form's own focusing is switched off by `shouldFocusError`, so the first invalid field
    // has to be focused here.
    focusFirstInvalid(form.current, getFieldState);
    trackEdit(false);
  }

  async function save(values: CheckoutContact) {
    const { first_name, last_name, phone_number } = values;
    if (updatesProfile) {
      // `||` also replaces an empty string. The key is used twice in the update: as the value that
      // says which number is the primary one, and as the name of the field that takes the number.
      // With the default key, the number is sent as `mobile_phone_number`.
      const primary_number_key = contact?.primary_number_key || DEFAULT_KEY;
      try {
        // Another device may have changed the address in the profile, which is sent again here.
        await fetchOptional(() => auth.getProfile(true));
        // Read only after the refetch, because a user object taken earlier could still hold the
        // old address.
        const { address1, postal_code } = auth.user?.delivery_address ?? {};
        const delivery_address = { first_name, last_name, address1, postal_code };
        await auth.updateProfile({ delivery_address, primary_number_key, [primary_number_key]: phone_number });
      } catch (failure) {
        // Leaves before `reset` and `onSave`, so the input stays in the form for another try.
        onError(failure);
        return trackEdit(false);
      }
    }
    // Makes the saved values the defaults. The fields no longer count as dirty, and a later change
    // of `contact` can replace them.
    reset(values, { keepDirtyValues: false });
    // Keeps the other fields of the contact, such as `primary_number_key`. Spreading a `null`
    // contact adds nothing.
    onSave({ ...contact, ...values });
    // Success is tracked only together with a profile update, whereas `onInvalid` tracks a failure
    // with or without one.
    if (updatesProfile) trackEdit(true);
  }

  // Input made of spaces alone is trimmed to nothing and fails. The validator then returns the
  // message instead of `true`, and the form shows it as the error of the field.
  const name = (field: 'first_name' | 'last_name', label: string, message: string) => (
    <TextField
      label={label}
      placeholder={label}
      required
      maxLength={config.maxNameLength}
      size="regular"
      error={formState.errors[field]?.message}
      autoComplete={field === 'first_name' ? 'given-name' : 'family-name'}
      {...register(field, { validate: (value) => Boolean(value?.trim()) || message })}
    />
  );
  const { requiredForm } = texts;

  return (
    <StepFrame
      {...step}
      step={CHECKOUT_STEPS.CONTACT}
      className="contact-form"
      icon="icon-phone"
      title={texts.contactInformation}
      error={editMode && formState.isSubmitted && !formState.isValid && texts.fillRequiredFieldsErrorMessage}
      summary={
        contact?.first_name && contact.last_name && contact.phone_number ? (
          <>
            {contact.first_name} {contact.last_name}
            <br />
            {telephone(contact.phone_number)}
          </>
        ) : (
          texts.confirmContactInformation
        )
      }
      keepsMounted
      onEdit={enterEditMode}
    >
      <form ref={form} noValidate onSubmit={handleSubmit(save, onInvalid)}>
        <div className="contact-form-names" data-condensed={mobileService.isMobile || undefined}>
          {name('first_name', texts.aria.firstName, requiredForm.firstName)}
          {name('last_name', texts.aria.lastName, requiredForm.lastName)}
        </div>
        <Controller
          control={control}
          name="phone_number"
          rules={{ validate: (value = '') => matchesPattern(config.phoneNumberPattern, value) || requiredForm.phone }}
          render={({ field, fieldState }) => (
            <PhoneInput label={texts.phone} error={fieldState.error?.message} {...field} value={field.value ?? ''} />
          )}
        />
        {disclaimer && (
          <Alert type="info" smallText>
            {disclaimer}
          </Alert>
        )}
        <FormButtons>
          <Button type="submit" loading={formState.isSubmitting}>
            {texts.save}
          </Button>
          {!config.profile.disabledNameFields && (
            <Checkbox
              labelText={texts.saveToProfile}
              checked={updatesProfile}
              onChange={({ target }) => setUpdatesProfile(target.checked)}
            />
          )}
        </FormButtons>
      </form>
    </StepFrame>
  );
});
