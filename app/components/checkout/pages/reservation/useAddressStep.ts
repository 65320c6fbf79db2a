/*
 * Holds the state of the address step and saves it in one of two ways: the selected entry of the
 * address book, or the contact form, which updates the profile. Both run through `save`, which
 * handles the busy flag and errors and opens the confirmation step when the result is `true`. For
 * deliveries both end in `confirmDeliveryAddress`, which compares the address with the context and
 * may ask the shopper. A pickup skips that part and needs just a complete contact.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useForm } from 'react-hook-form';
import { trackFulfillmentEdit } from '../../../../analytics/flows/trackCheckout';
import { fetchOptional } from '../../../../platform/http/fetchOptional';
import { hasContactInfo } from '../../../../platform/session/orderAddress';
import { getFormError } from '../../../../shared/forms/errorText';
import { focusFirstInvalid } from '../../../../shared/forms/FormButtons';
import { sameId } from '../../../../shared/records/common';
import type { UserAddress } from '../../../../shared/records/user';
import { useServices } from '../../../../shell/services';
import { areAddressesSame } from '../../../context/addressRules/addressRules';
import { isProfileContactComplete, withProfileContact } from '../../steps/profileContact';
import { confirmDeliveryAddress, showMessage } from './confirmDeliveryAddress';
import { type ContactRecord, createContactRecord, toProfile } from './contactRecord';
import { texts } from './texts';

/** State and actions of `AddressStep`. */
export function useAddressStep() {
  const services = useServices();
  const { addressList, auth, config, rootScope, router, shoppingSelectorService } = services;
  const { intent } = auth.getContext();
  const hasAddressBook = intent === 'delivery' && config.enableMultipleDeliveryAddresses;
  // Computed once when the component mounts: the address book entry named by the context, or else
  // an address built from the context. It is the fallback in `saveSelectedAddress` as long as the
  // shopper hasn't selected anything.
  const [initial] = useState(
    () => addressList.getAddressFromId(auth.getContext().address_id) ?? auth.getAddressFromContext(),
  );
  const [selected, setSelected] = useState<UserAddress>();
  const [isEditing, setEditing] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const fields = useRef<HTMLDivElement>(null);
  const form = useForm<ContactRecord>({
    mode: 'onTouched',
    shouldFocusError: false,
    defaultValues: createContactRecord(config, auth.user),
  });
  // Read during rendering, because `react-hook-form` only tracks properties that were read there.
  const { isDirty } = form.formState;

  // Without an intent the step can't tell delivery from pickup, so the service is told to force
  // the choice and the state is reloaded. As an effect event it can read current values although
  // the effect runs on mount only.
  const start = useEffectEvent(() => {
    if (intent) return;
    shoppingSelectorService.forceContextIntentSet();
    void rootScope.reloadState().catch(() => {});
  });
  useEffect(() => start(), []);

  function openNextPage() {
    trackFulfillmentEdit(services, true);
    void router.stateService.go('main.checkout.reservation.confirmation');
  }

  async function saveSelectedAddress(): Promise<boolean> {
    const selectedAddress = withProfileContact(services, selected ?? initial);
    if (!addressList.isDeliveryAddressComplete(selectedAddress)) {
      await showMessage(services, texts.fillRequiredFieldsInAddress);
      return false;
    }
    // An address that was validated before isn't sent again. One without an id is looked up with
    // an empty id.
    const needsValidation =
      config.enableExternalAddressValidation && !addressList.checkAddressValidated(selectedAddress.id ?? '');
    const address = needsValidation
      ? await addressList.validateAddressAndSaveIfChanged(selectedAddress)
      : selectedAddress;
    const { address_id, deliveryPostalCode, street_address } = auth.getContext();
    // Only a new postal code requires a confirmation, while a different id or street also counts
    // as a change. Moving from "1 Main St" to "5 Main St" within "12345" gives `isChanged` true
    // and `needsConfirmation` false.
    const needsConfirmation = address.postal_code !== deliveryPostalCode;
    const isChanged = needsConfirmation || !sameId(address.id, address_id) || address.address1 !== street_address;
    return confirmDeliveryAddress(services, address, { isChanged, needsConfirmation });
  }

  async function saveContact(): Promise<boolean> {
    // The whole profile is sent, so it must include changes made on other devices.
    if (isDirty) {
      await fetchOptional(() => auth.getProfile(true));
      // Fields the shopper edited keep their values and the others take those of the fresh
      // profile. If the shopper changed the city and another device the last name, both changes
      // are saved. The values must therefore be read after this reset.
      form.reset(createContactRecord(config, auth.user), { keepDirtyValues: true });
    }
    const record = form.getValues();
    let profile = toProfile(record);
    if (!hasContactInfo(config, intent, profile)) {
      await showMessage(services, texts.fillRequiredFieldsErrorMessage);
      return false;
    }
    // The initial preferred number can differ from the one in the profile.
    let isChanged = isDirty || record.primary_number_key !== auth.user?.primary_number_key;
    if (intent === 'delivery' && config.enableExternalAddressValidation) {
      const validated = await addressList.validateAddress(record.delivery_address);
      // A correction by the validation has to be saved even if the shopper typed nothing. Below,
      // the validated fields are spread over the entered ones, so entered fields missing from the
      // result are kept.
      isChanged ||= !areAddressesSame(validated, record.delivery_address);
      profile = { ...profile, delivery_address: { ...record.delivery_address, ...validated } };
    }
    if (isChanged) {
      await auth.updateProfile(profile);
      // Makes the saved profile the new baseline, so the form is no longer dirty. If the shopper
      // then declines the address and tries again, an unchanged form isn't sent a second time for
      // that reason.
      form.reset(createContactRecord(config, auth.user));
    }
    if (intent !== 'delivery') return true;
    const { deliveryPostalCode, street_address } = auth.getContext();
    const { delivery_address: address = {} } = profile;
    // The street matters only if the shop requires full addresses. Otherwise another street within
    // the same postal code isn't treated as another address, and the context stays as it is if the
    // store delivers there.
    const requiresFullAddress = config.shoppingContextProcess.delivery?.requireFullAddress;
    const isOtherAddress =
      address.postal_code !== deliveryPostalCode ||
      (Boolean(requiresFullAddress) && address.address1 !== street_address);
    return confirmDeliveryAddress(services, address, { isChanged: isOtherAddress, needsConfirmation: isOtherAddress });
  }

  /** Ignores further clicks while saving. */
  async function save(run: () => Promise<boolean>) {
    if (isSaving) return;
    setSaving(true);
    try {
      if (await run()) openNextPage();
    } catch (failure) {
      // No failure: the shopper went back to edit the address.
      const message = failure ? getFormError(services, failure) : '';
      if (message) await showMessage(services, message);
    }
    // Reached after success, a declined dialog and a handled failure alike, so the button becomes
    // usable again.
    setSaving(false);
  }

  // `handleSubmit` validates first and calls `save` only with valid fields. Otherwise the first
  // invalid field inside the container gets the focus; the form's own focusing is switched off
  // above for this reason.
  const submitContact = form.handleSubmit(
    () => save(saveContact),
    () => focusFirstInvalid(fields.current, form.getFieldState),
  );

  return {
    intent,
    hasAddressBook,
    asksForContact: !isProfileContactComplete(services),
    initial,
    form,
    /** Container of the contact fields. */
    fields,
    isSaving,
    /** True while an address is being edited. It has to be saved or discarded first. */
    isEditing,
    // Called with an address when editing starts and without one when it ends.
    edit: (address?: UserAddress) => setEditing(Boolean(address)),
    select: setSelected,
    // The address book has its own inputs, so its path bypasses the validation of the contact
    // form.
    saveDeliveryAddress: () => void (hasAddressBook ? save(saveSelectedAddress) : submitContact()),
  };
}
