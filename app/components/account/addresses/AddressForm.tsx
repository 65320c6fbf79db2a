/*
 * Edits one address with react-hook-form, whose dirty fields drive most of the logic. They survive
 * new `data`, go to the parent as a draft on unmount, and decide which values override the server
 * state on save. Saving merges with the current server state, normalizes the postal code,
 * optionally validates, stores the address, and only then clears the dirty state and informs the
 * parent. A failure leaves the fields as they are, so the shopper can submit again.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import { Controller, useForm } from 'react-hook-form';
import { getFormError } from '../../../shared/forms/errorText';
import { FormButtons, focusFirstInvalid } from '../../../shared/forms/FormButtons';
import { PhoneInput } from '../../../shared/forms/PhoneInput';
import { ProvinceSelect } from '../../../shared/forms/ProvinceSelect';
import { matchesPattern } from '../../../shared/forms/patterns';
import { normalizePostalCode, postalCodeInput } from '../../../shared/forms/postalCode';
import { Button } from '../../../shared/kit/Button';
import { TextArea } from '../../../shared/kit/TextArea';
import { TextField } from '../../../shared/kit/TextField';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { LOCATION_FIELDS } from '../../context/addressRules/addressRules';
import { Notice } from '../Notice';
import { texts } from './texts';

export interface AddressFormProps {
  /** Initial values. If they change, edited fields keep their values. */
  data: UserAddress;
  /** Fetches the current server state of the edited address, which another device may have changed. */
  fetchSaved?: () => Promise<UserAddress | undefined>;
  /** Unsaved changes that `onDraftChange` has received before. */
  draft?: UserAddress;
  /** Called when the form unmounts: with its id and the changed fields, or with `undefined` if nothing is unsaved. */
  onDraftChange?: (draft?: UserAddress) => void;
  /**
   * Receives the address as the save request returned it, after the draft has been cleared.
   */
  onSave?: (address: UserAddress) => void;
  /**
   * Called after the edits have been discarded. The Cancel button exists only if there are saved
   * addresses.
   */
  onCancel?: () => void;
  /** Validates the address on the server before saving. */
  validateAddress?: boolean;
  /** Labels the button "Save and continue". */
  useContinueCopy?: boolean;
  /** Shows name and phone number even with `useTrelliscoAddressBook`. */
  asksForContact?: boolean;
  /** Optional fields. */
  optionalFields?: readonly (keyof UserAddress)[];
}

/**
 * The form has no inputs for the omitted fields. `mergeWithSaved` takes them from the server state
 * or from `data`.
 */
type Fields = Omit<UserAddress, 'id' | 'address3'>;

const ANALYTICS = 'account profile delivery addresses';

/** Form for a new or saved address. */
export const AddressForm = observer(function AddressForm(props: AddressFormProps) {
  const {
    asksForContact,
    data,
    draft,
    fetchSaved,
    onDraftChange,
    onSave,
    onCancel,
    validateAddress,
    useContinueCopy,
    optionalFields = [],
  } = props;
  const services = useServices();
  const { addressList, analytics, config, mobileService } = services;
  const [result, setResult] = useState<{ type: 'success' | 'error'; text: string }>();
  // `values` lets data that arrives late fill the form, while `keepDirtyValues` protects what was
  // already typed. The library's own error focus is off because the submit handler calls
  // `focusFirstInvalid`.
  const { control, formState, getFieldState, getValues, handleSubmit, register, reset, setValue } = useForm<Fields>({
    mode: 'onTouched',
    shouldFocusError: false,
    values: data,
    resetOptions: { keepDirtyValues: true },
  });
  // Read during rendering on purpose: react-hook-form tracks only those parts of `formState` that
  // a render has accessed, and `mergeWithSaved` depends on this one.
  const { dirtyFields } = formState;

  const restoreDraft = useEffectEvent(() => {
    const { id, ...changes } = draft ?? {};
    // A draft belongs to one address. Without a draft both ids can be undefined for a new address,
    // but then there are no changes to apply either.
    if (id !== data.id) return;
    // `shouldDirty` makes restored values count as edits. Otherwise later `data` would overwrite
    // them, and a save would leave them out of the merge.
    for (const [name, value] of Object.entries(changes)) setValue(name as keyof Fields, value, { shouldDirty: true });
  });
  const storeDraft = useEffectEvent(() => {
    // Only edited fields are collected. After a save or a cancel nothing is dirty, so the parent
    // gets `undefined` and forgets the draft.
    const changes = getValues(undefined, { dirtyFields: true });
    onDraftChange?.(Object.keys(changes).length ? { ...changes, id: data.id } : undefined);
  });
  // Runs once per mount. The effect events still see the latest props, so the cleanup reports to
  // the current `onDraftChange` with the current id.
  useEffect(() => {
    restoreDraft();
    return () => storeDraft();
  }, []);
  // Overrides `resetOptions`, which also apply to `reset`.
  const clearChanges = (values: Fields) => reset(values, { keepDirtyValues: false });

  /** Returns label, error and validation of a field, which is required unless it is in `optionalFields`. */
  const getFieldRules = (name: keyof Fields, label: string, message: string, pattern = '.*') => {
    const required = !optionalFields.includes(name);
    // Blank input and values that aren't strings count as empty, and then only `required` decides,
    // not the pattern. An optional field may thus hold "  ", but once it has text, the text must
    // match.
    const isValid = (value: unknown) => {
      const trimmed = typeof value === 'string' ? value.trim() : '';
      // A postal code passes as typed or in its normalized form, because `save` normalizes it
      // before sending.
      const accepted = name === 'postal_code' ? [trimmed, normalizePostalCode(trimmed)] : [trimmed];
      return trimmed ? accepted.some((text) => matchesPattern(pattern, text)) : !required;
    };
    // A string returned by `validate` is the error message, which comes back through
    // `formState.errors`.
    return {
      props: { label, required, error: formState.errors[name]?.message },
      rules: { validate: (value: unknown) => isValid(value) || message },
    };
  };
  const getTextFieldProps = (...field: Parameters<typeof getFieldRules>) => {
    const { props: fieldProps, rules } = getFieldRules(...field);
    return { ...fieldProps, ...register(field[0], rules) };
  };

  /** Merges the changed fields into the current server state. `LOCATION_FIELDS` are replaced together. */
  async function mergeWithSaved(values: Fields): Promise<UserAddress> {
    const saved = await fetchSaved?.();
    // Without a server state to merge into, all form values are saved on top of `data`, which also
    // supplies the id if there is one.
    if (!saved) return { ...data, ...values };
    const isChanged = (name: string) => Boolean(dirtyFields[name as keyof Fields]);
    // One edited location field makes all of them come from the form, so that a street from here
    // is never combined with a city from another device. If only the instructions were edited, a
    // street corrected elsewhere stays.
    const isLocationChanged = LOCATION_FIELDS.some(isChanged);
    const isChangedHere = (name: string) =>
      LOCATION_FIELDS.some((part) => part === name) ? isLocationChanged : isChanged(name);
    // Fields that weren't edited here, and the id, keep the server's values.
    return { ...saved, ...Object.fromEntries(Object.entries(values).filter(([name]) => isChangedHere(name))) };
  }

  async function save(values: Fields) {
    setResult(undefined);
    try {
      // Merging comes first, so that the validation checks the address that will really be saved.
      const merged = await mergeWithSaved(values);
      const address = { ...merged, postal_code: merged.postal_code && normalizePostalCode(merged.postal_code) };
      // This rejects if the shopper returns to the form, which skips the save and everything after
      // it.
      const validated = validateAddress ? await addressList.validateAddress(address) : address;
      const saved = await addressList.saveAddress(validated);
      // Uses the returned id, as a new address has none before and the server may answer with
      // another one. A save without validation removes an earlier mark, which was given to the
      // previous content.
      if (saved.id) addressList[validateAddress ? 'markAddressValidated' : 'unMarkAddressValidated'](saved.id);
      setResult({ type: 'success', text: texts.changesSaved });
      // Makes the submitted values the new baseline. If they stayed dirty, unmounting would hand
      // them to the parent as an unsaved draft.
      clearChanges(values);
      // The form may have unmounted during the request.
      onDraftChange?.();
      onSave?.(saved);
    } catch (reason) {
      // There is no reason if the shopper returns from the validation to edit the address.
      if (reason) setResult({ type: 'error', text: getFormError(services, reason) });
    }
  }

  const { requiredForm } = texts;
  // `null` in the configuration means no limit, which the inputs express as `undefined`.
  const lineLength = config.deliveryAddressFieldsMaxLength ?? undefined;
  const province = getFieldRules('province', texts.selectAProvince, requiredForm.province);
  const phone = getFieldRules('phone_number', texts.phone, requiredForm.phone, config.phoneNumberPattern);
  return (
    <form
      className="address-form"
      noValidate
      onSubmit={handleSubmit(save, (_, event) => focusFirstInvalid(event?.target, getFieldState))}
    >
      <TextField
        {...getTextFieldProps('address1', texts.addressLine1, requiredForm.address)}
        autoComplete="address-line1"
        maxLength={lineLength}
        // On iOS the keyboard would cover the form.
        autoFocus={!mobileService.isIOS()}
      />
      {config.profileAddress.showAddress2Field && (
        <TextField
          label={texts.addressLine2}
          {...register('address2')}
          autoComplete="address-line2"
          maxLength={lineLength}
        />
      )}
      <TextField
        {...getTextFieldProps('city', texts.city, requiredForm.city)}
        autoComplete="address-level2"
        maxLength={config.formFieldMaxLengths.city ?? undefined}
      />
      <div className="address-form-row">
        <Controller
          control={control}
          name="province"
          rules={province.rules}
          render={({ field }) => <ProvinceSelect {...province.props} {...field} hideLabel={false} />}
        />
        <TextField
          {...getTextFieldProps('postal_code', texts.postalCode, requiredForm.postalCode, config.postalCodePattern)}
          {...postalCodeInput(config)}
        />
      </div>
      {!config.disableDeliveryInstructions && (
        <TextArea
          label={texts.deliveryInstructions}
          placeholder={texts.deliveryInstructionsPlaceholder}
          {...register('instructions')}
          rows={3}
          maxLength={config.deliveryNoteMaxLength ?? undefined}
        />
      )}
      {(asksForContact || !config.useTrelliscoAddressBook) && (
        <fieldset>
          <legend>{texts.contactInformation}</legend>
          <p>{texts.contactInformationDisclaimer}</p>
          <div className="address-form-row">
            <TextField
              {...getTextFieldProps('first_name', texts.firstName, requiredForm.firstName)}
              autoComplete="given-name"
              maxLength={config.maxNameLength}
            />
            <TextField
              {...getTextFieldProps('last_name', texts.lastName, requiredForm.lastName)}
              autoComplete="family-name"
              maxLength={config.maxNameLength}
            />
          </div>
          <Controller
            control={control}
            name="phone_number"
            rules={phone.rules}
            render={({ field }) => <PhoneInput {...phone.props} {...field} value={field.value ?? ''} />}
          />
        </fieldset>
      )}
      <FormButtons>
        <Button type="submit" loading={formState.isSubmitting} onClick={() => analytics.logEvent(ANALYTICS, 'submit')}>
          {useContinueCopy ? texts.saveAndContinue : texts.save}
        </Button>
        {addressList.hasAddressItems && (
          <Button
            variant="outline"
            onClick={() => {
              analytics.logEvent(ANALYTICS, 'cancel');
              // Must precede `onCancel`, which may unmount the form: the cleanup would otherwise
              // store the discarded edits as a draft.
              clearChanges(data);
              onCancel?.();
            }}
          >
            {texts.cancel}
          </Button>
        )}
      </FormButtons>
      <Notice type={result?.type ?? 'error'}>{result?.text}</Notice>
    </form>
  );
});
