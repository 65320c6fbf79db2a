import { useEffect, useEffectEvent, useState } from 'react';
import { useForm } from 'react-hook-form';
import { fetchOptional } from '../../../../platform/http/fetchOptional';
import { sameId } from '../../../../shared/records/common';
import type { UserAddress } from '../../../../shared/records/user';
import { useServices } from '../../../../shell/services';
import { getFormError } from '../../../account/login/formError';
import { areAddressesSame } from '../../../context/addressRules/addressRules';
import { trackFulfillmentEdit } from '../../core/trackCheckout';
import { isProfileContactComplete, withProfileContact } from '../../steps/profileContact';
import { type ContactRecord, createContactRecord, toProfile } from './contactRecord';
import { confirmDeliveryAddress, showMessage } from './confirmDeliveryAddress';
import { texts } from './texts';

/** What the older page knows and does that asks where an order goes, or who fetches it. */
export function useAddressStep() {
  const services = useServices();
  const { addressList, auth, config, rootScope, router, shoppingSelectorService } = services;
  const { intent } = auth.getContext();
  const hasBook = intent === 'delivery' && config.enableMultipleDeliveryAddresses;
  const [initial] = useState(
    () => addressList.getAddressFromId(auth.getContext().address_id) ?? auth.getAddressFromContext(),
  );
  const [selected, setSelected] = useState<UserAddress>();
  const [isEditing, setEditing] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const form = useForm<ContactRecord>({ mode: 'onTouched', defaultValues: createContactRecord(config, auth.user) });
  // The form only watches for what is read while it is drawn.
  const { isDirty } = form.formState;

  const start = useEffectEvent(() => {
    if (intent) return;
    shoppingSelectorService.forceContextIntentSet();
    void rootScope.reloadState().catch(() => {});
  });
  useEffect(() => start(), []);

  function goOn() {
    trackFulfillmentEdit(services, true);
    void router.stateService.go('main.checkout.reservation.confirmation');
  }

  async function saveChosen(): Promise<boolean> {
    const chosen = withProfileContact(services, selected ?? initial);
    if (!addressList.isDeliveryAddressComplete(chosen)) {
      await showMessage(services, texts.fillRequiredFieldsInAddress);
      return false;
    }
    const isUnchecked = config.enableExternalAddressValidation && !addressList.checkAddressValidated(chosen.id ?? '');
    const address = isUnchecked ? await addressList.validateAddressAndSaveIfChanged(chosen) : chosen;
    const { address_id, deliveryPostalCode, street_address } = auth.getContext();
    const isAsked = address.postal_code !== deliveryPostalCode;
    const isOther = isAsked || !sameId(address.id, address_id) || address.address1 !== street_address;
    return confirmDeliveryAddress(services, address, { isOther, isAsked });
  }

  async function saveContact(): Promise<boolean> {
    // All of it is sent: what was changed elsewhere since stays.
    if (isDirty) {
      await fetchOptional(() => auth.getProfile(true));
      form.reset(createContactRecord(config, auth.user), { keepDirtyValues: true });
    }
    const record = form.getValues();
    let profile = toProfile(record);
    if (!auth.validateFulfillmentContactInfo(intent, profile)) {
      await showMessage(services, texts.fillRequiredFieldsErrorMessage);
      return false;
    }
    let isChanged = isDirty;
    if (intent === 'delivery' && config.enableExternalAddressValidation) {
      const settled = await addressList.validateAddress(record.delivery_address);
      isChanged ||= !areAddressesSame(settled, record.delivery_address);
      profile = { ...profile, delivery_address: { ...record.delivery_address, ...settled } };
    }
    if (isChanged) {
      await auth.updateProfile(profile);
      form.reset(createContactRecord(config, auth.user));
    }
    if (intent !== 'delivery') return true;
    const { deliveryPostalCode, street_address } = auth.getContext();
    const { delivery_address: address = {} } = profile;
    const isWhole = config.shoppingContextProcess.delivery?.requireFullAddress;
    const isOther =
      address.postal_code !== deliveryPostalCode || (Boolean(isWhole) && address.address1 !== street_address);
    return confirmDeliveryAddress(services, address, { isOther, isAsked: isOther });
  }

  /** Only one press counts. */
  async function save(settle: () => Promise<boolean>) {
    if (isSaving) return;
    setSaving(true);
    try {
      if (await settle()) goOn();
    } catch (failure) {
      // Who goes back to edit the address has nothing to be told.
      const message = failure ? getFormError(services, failure) : '';
      if (message) await showMessage(services, message);
    }
    setSaving(false);
  }

  return {
    intent,
    hasBook,
    asksForPerson: !isProfileContactComplete(services),
    initial,
    form,
    isSaving,
    /** An address is being written: it is saved or left before the shopper goes on. */
    isEditing,
    edit: (address?: UserAddress) => setEditing(Boolean(address)),
    select: setSelected,
    saveDeliveryAddress: () => void (hasBook ? save(saveChosen) : form.handleSubmit(() => save(saveContact))()),
  };
}
