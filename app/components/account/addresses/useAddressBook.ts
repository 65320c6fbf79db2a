import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { phoneNumber } from '../../../platform/session/userSelectors';
import { getFormError } from '../../../shared/forms/errorText';
import { provinceCode } from '../../../shared/records/addressLists';
import { type Id, sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import { type Services, useServices } from '../../../shell/services';
import { CheckoutService } from '../../checkout/core/checkoutService';
import { confirmDeliveryAddress } from '../../checkout/pages/reservation/confirmDeliveryAddress';
import { areAddressesSame, isAddressComplete } from '../../context/addressRules/addressRules';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';
import { confirmPrescriptionRemoval } from '../../context/selector/prescriptionWarnings';
import type { AddressBookProps } from './AddressBook';
import { findMatchingAddress } from './matchingAddress';
import { texts } from './texts';

export type AddressBookState = ReturnType<typeof useAddressBook>;

/** State of an address book: the address that is opened in a form, and the selected one. */
export function useAddressBook(props: AddressBookProps) {
  const { selectableAddresses, selectAddressCallback, editAddressCallback, optionalFields } = props;
  const services = useServices();
  const { addressList, cartService, errorModalService, rootScope, shoppingSelectorService } = services;
  const { removePrescriptions = () => cartService.removeRxItems() } = props;
  /** The address in the form. New addresses have no id. */
  const [opened, setOpened] = useState<UserAddress>();
  /** The last opened address, whose button gets the focus when the form closes. */
  const [lastOpened, setLastOpened] = useState<Id | 'new'>();
  const [selectedId, setSelectedId] = useState<Id>();
  const [isSelecting, setSelecting] = useState(false);
  const [notice, setNotice] = useState<{ type: 'success' | 'error'; text: string }>();
  const profileAddress = useRef<Promise<UserAddress>>(undefined);

  function show(address?: UserAddress) {
    setOpened(address);
    editAddressCallback?.(address);
  }

  /** Opens the form for a new address. Empty fields are filled in from the profile. */
  async function add(initial: UserAddress = {}) {
    if (rootScope.modifyingTrelliscoOrder) return;
    setNotice(undefined);
    const { id: _, ...address } = initial;
    show(address);
    profileAddress.current ??= getProfileAddress(services);
    const defaults = await profileAddress.current;
    const filled = Object.entries(address).filter(([, value]) => value);
    setOpened((current) => current && (current === address ? { ...defaults, ...Object.fromEntries(filled) } : current));
  }

  async function edit(address: UserAddress) {
    if (rootScope.modifyingTrelliscoOrder) return;
    setNotice(undefined);
    show(address);
    // Another device may have changed the address.
    await addressList.fetchAddresses().catch(() => {});
    setOpened((current) => (current === address ? (addressList.getAddressFromId(address.id) ?? current) : current));
  }

  async function applySelection(address: UserAddress, saveSelectedAddress?: boolean) {
    setSelecting(true);
    try {
      if (cartService.cartHasRxItem()) {
        if (!(await confirmPrescriptionRemoval(services, 'Location'))) return shoppingSelectorService.closeModal();
        await removePrescriptions();
      }
      await selectAddressCallback?.(address, saveSelectedAddress);
    } catch {
      // `selectAddressCallback` shows its own errors.
    } finally {
      setSelecting(false);
    }
  }

  async function fetchOpened() {
    const addresses = opened?.id ? await fetchOptional(() => addressList.fetchAddresses()) : undefined;
    return addresses?.find(({ id }) => sameId(id, opened?.id));
  }

  function select(address: UserAddress) {
    setSelectedId(address.id);
    void applySelection(address);
  }

  function close() {
    setLastOpened(opened?.id ?? 'new');
    show();
  }

  function handleSaved(address: UserAddress) {
    close();
    setNotice({ type: 'success', text: texts.addressSaved });
    if (!selectableAddresses) return void updateDeliveryAddress(services, address);
    if (!address.id) return;
    setSelectedId(address.id);
    void applySelection(address, true);
  }

  async function remove(id: Id) {
    if (rootScope.modifyingTrelliscoOrder) return;
    setNotice(undefined);
    setLastOpened(undefined);
    const { addressDelete, addressDeleteConfirmation, cancel, yes } = texts;
    try {
      await errorModalService.open(addressDeleteConfirmation, yes, cancel, addressDelete);
    } catch {
      return;
    }
    const { instructions } = addressList.getAddressFromId(id) ?? {};
    try {
      await addressList.deleteAddress(id);
    } catch (reason) {
      return setNotice({ type: 'error', text: getFormError(services, reason) });
    }
    setNotice({ type: 'success', text: texts.addressDeleted });
    setLastOpened('new');
    void clearDeliveryAddress(services, { id, instructions });
    if (!sameId(id, selectedId)) return;
    setSelectedId(undefined);
    void applySelection({});
  }

  const reopen = useEffectEvent((address: UserAddress) => {
    // The form is already open and may have changed fields.
    if (opened && opened.id === address.id) return;
    const saved = addressList.getAddressFromId(address.id);
    if (saved) void edit(saved);
    else void add(address);
  });
  /** Selects the current address. Opens the form if it is missing or incomplete, or has unsaved changes. */
  const start = useEffectEvent((saved: readonly UserAddress[]) => {
    // The shopper has already opened or selected an address while the request was pending.
    if (opened || selectedId) return;
    const { currentAddress, draft, hideAddressFormOnLoad } = props;
    if (!saved.length) return void (hideAddressFormOnLoad || add(currentAddress));
    if (selectableAddresses !== 'radio' || !currentAddress) return;
    const match = findMatchingAddress(saved, currentAddress);
    setSelectedId(match?.id);
    if (match && isAddressComplete(match, optionalFields)) void applySelection(match);
    else if (match) void edit(match);
    else if (currentAddress.postal_code) void add(currentAddress);
    if (draft) reopen({ id: draft.id });
  });
  useEffect(() => {
    // Another device may have changed the addresses. Uses the loaded ones if the request fails.
    const fetching = addressList.fetchAddresses().catch((reason) => {
      if (!addressList.hasAddressItems) throw reason;
      return addressList.addressItems;
    });
    fetching.then(start, (reason) => setNotice({ type: 'error', text: getFormError(services, reason) }));
    return rootScope.on('editAddressItem', ({ initialAddress }) => reopen(initialAddress));
  }, [addressList, rootScope, services]);

  return {
    opened,
    selectedId,
    isSelecting,
    lastOpened,
    notice,
    add,
    edit,
    fetchOpened,
    close,
    select,
    handleSaved,
    remove,
  };
}

/**
 * True if the context uses this address for deliveries. Always false in order edit mode, because a placed order keeps
 * its address.
 */
const isDeliveryAddress = ({ auth, rootScope }: Services, id?: Id) =>
  !rootScope.modifyingOrder && auth.intent.delivery() && sameId(id, auth.getContext().address_id);

/** Updates the delivery address of the context after its saved address has changed. */
async function updateDeliveryAddress(services: Services, address: UserAddress) {
  const { auth } = services;
  const isOutdated = () =>
    isDeliveryAddress(services, address.id) &&
    !areAddressesSame({ ...address, ...auth.getAddressFromContext() }, address);
  // Asks for confirmation only if the store changes: with the same store the cart stays unchanged.
  if (
    !isOutdated() ||
    !(await confirmDeliveryAddress(services, address, { isChanged: false, needsConfirmation: false }))
  )
    return;
  if (isOutdated() && (await verifyEditedOrder(services)))
    await succeeds(auth.setContext(auth.getContextFromAddress(address)));
}

/**
 * Reduces the delivery address of the context to the postal code after its saved address was deleted, and removes its
 * delivery instructions from the cart.
 */
async function clearDeliveryAddress(services: Services, { id, instructions }: UserAddress) {
  const { auth, cartService, get } = services;
  if (!isDeliveryAddress(services, id) || !(await verifyEditedOrder(services))) return;
  // The address may have changed while the request was pending.
  if (!isDeliveryAddress(services, id)) return;
  const saving = auth.setContext(auth.getContextFromAddress(auth.getContext(), true));
  get(CheckoutService).setDeliveryAddress(auth.getAddressFromContext());
  if (instructions && instructions === cartService.getOrderDeliveryInstruction().comment)
    cartService.updateFields({ comment: null });
  await Promise.allSettled([saving, cartService.sync()]);
}

/** Returns name, phone number and address of the profile. */
async function getProfileAddress({ auth }: Services): Promise<UserAddress> {
  try {
    const { context = {}, ...profile } = await auth.getProfile(true);
    return {
      first_name: profile.first_name,
      last_name: profile.last_name,
      phone_number: phoneNumber(profile),
      address1: context.street_address,
      city: context.city,
      province: provinceCode(context),
      postal_code: context.deliveryPostalCode ?? undefined,
    };
  } catch {
    return {};
  }
}
