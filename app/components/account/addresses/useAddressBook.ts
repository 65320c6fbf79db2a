import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { phoneNumber } from '../../../platform/session/authSelectors';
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
import { getFormError } from '../login/formError';
import type { AddressBookProps } from './AddressBook';
import { findMatchingAddress } from './matchingAddress';
import { texts } from './texts';

export type AddressBookState = ReturnType<typeof useAddressBook>;

/** What a screen with the saved addresses does: one is open in a form, one may be picked. */
export function useAddressBook(props: AddressBookProps) {
  const { selectableAddresses, selectAddressCallback, editAddressCallback, optionalFields } = props;
  const services = useServices();
  const { addressList, cartService, errorModalService, rootScope, shoppingSelectorService } = services;
  const { removePrescriptions = () => cartService.removeRxItems() } = props;
  /** Without an id it is a new address. */
  const [opened, setOpened] = useState<UserAddress>();
  /** What was open last: the focus goes back to where it was opened. */
  const [lastOpened, setLastOpened] = useState<Id | 'new'>();
  const [selectedId, setSelectedId] = useState<Id>();
  const [isSelecting, setSelecting] = useState(false);
  const [notice, setNotice] = useState<{ type: 'success' | 'error'; text: string }>();
  const profileAddress = useRef<Promise<UserAddress>>(undefined);

  function show(address?: UserAddress) {
    setOpened(address);
    editAddressCallback?.(address);
  }

  /** Begins a new address with what is known of the shopper, unless the given one says otherwise. */
  async function add(initial: UserAddress = {}) {
    if (rootScope.modifyingTrelliscoOrder) return;
    setNotice(undefined);
    const { id: _, ...address } = initial;
    show(address);
    profileAddress.current ??= getProfileAddress(services);
    const known = await profileAddress.current;
    const given = Object.entries(address).filter(([, value]) => value);
    setOpened((now) => now && (now === address ? { ...known, ...Object.fromEntries(given) } : now));
  }

  async function edit(address: UserAddress) {
    if (rootScope.modifyingTrelliscoOrder) return;
    setNotice(undefined);
    show(address);
    // Saved as it stands here, it would lose what another device has corrected since.
    await addressList.fetchAddresses().catch(() => {});
    setOpened((now) => (now === address ? (addressList.getAddressFromId(address.id) ?? now) : now));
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
      // The host has told the shopper.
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

  /** Opens what is missing, and picks the address that the host has already. */
  const start = useEffectEvent((saved: readonly UserAddress[]) => {
    // Whoever was quicker has chosen already.
    if (opened || selectedId) return;
    const { currentAddress, hideAddressFormOnLoad } = props;
    if (!saved.length) return void (hideAddressFormOnLoad || add(currentAddress));
    if (selectableAddresses !== 'radio' || !currentAddress) return;
    const match = findMatchingAddress(saved, currentAddress);
    if (!match) return void (currentAddress.postal_code && add(currentAddress));
    setSelectedId(match.id);
    if (isAddressComplete(match, optionalFields)) void applySelection(match);
    else void edit(match);
  });
  const reopen = useEffectEvent((address: UserAddress) => {
    // Its form is still there, with all that has been typed.
    if (opened && opened.id === address.id) return;
    const saved = addressList.getAddressFromId(address.id);
    if (saved) void edit(saved);
    else void add(address);
  });
  useEffect(() => {
    // Another device may have changed the book. Without a connection the one from before has to do.
    const newest = addressList.fetchAddresses().catch((reason) => {
      if (!addressList.hasAddressItems) throw reason;
      return addressList.addressItems;
    });
    newest.then(start, (reason) => setNotice({ type: 'error', text: getFormError(services, reason) }));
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

/** Where orders go was taken from the book. A placed order keeps its own address. */
const isDeliveryAddress = ({ auth, rootScope }: Services, id?: Id) =>
  !rootScope.modifyingOrder && auth.intent.delivery() && sameId(id, auth.getContext().address_id);

/** What is corrected in the book holds for orders too: they go to its entry, whatever that says. */
async function updateDeliveryAddress(services: Services, address: UserAddress) {
  const { auth } = services;
  const isOutdated = () =>
    isDeliveryAddress(services, address.id) &&
    !areAddressesSame({ ...address, ...auth.getAddressFromContext() }, address);
  // Only another store is asked for: with the same one the goods stay as they are.
  if (!isOutdated() || !(await confirmDeliveryAddress(services, address, { isOther: false, isAsked: false }))) return;
  if (isOutdated() && (await verifyEditedOrder(services)))
    await succeeds(auth.setContext(auth.getContextFromAddress(address)));
}

/** Of an address that is gone the zip code is left, until the checkout asks for another one; its note goes, too. */
async function clearDeliveryAddress(services: Services, { id, instructions }: UserAddress) {
  const { auth, cartService, get } = services;
  if (!isDeliveryAddress(services, id) || !(await verifyEditedOrder(services))) return;
  // He may have chosen another one meanwhile.
  if (!isDeliveryAddress(services, id)) return;
  const saving = auth.setContext(auth.getContextFromAddress(auth.getContext(), true));
  get(CheckoutService).setDeliveryAddress(auth.getAddressFromContext());
  if (instructions && instructions === cartService.getOrderDeliveryInstruction().comment)
    cartService.updateFields({ comment: null });
  await Promise.allSettled([saving, cartService.sync()]);
}

/** What the shopper's profile says of where he lives. */
async function getProfileAddress({ auth }: Services): Promise<UserAddress> {
  try {
    const { context = {}, ...profile } = await auth.getProfile();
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
