/*
 * Renders one saved address as text plus the controls that fit the selection mode: a Select
 * button, a radio with edit and delete links, or the links alone. It keeps no state of its own.
 * Clicks go to the shared `book`, whose `selectedId`, `opened` and `lastOpened` in turn decide
 * what is checked, disabled or focused here.
 */
import { observer } from 'mobx-react-lite';
import { telephone } from '../../../shared/filters/text';
import { focusOnMount } from '../../../shared/hooks/focus';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import { sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import type { AddressBookProps } from './AddressBook';
import { texts } from './texts';
import type { AddressBookState } from './useAddressBook';

interface AddressEntryProps extends Pick<AddressBookProps, 'selectableAddresses'> {
  address: UserAddress;
  book: AddressBookState;
}

/** A saved address with its controls. */
export const AddressEntry = observer(function AddressEntry({ address, book, selectableAddresses }: AddressEntryProps) {
  const { config, rootScope } = useServices();
  const { id = '', address1, address2, city, province, postal_code } = address;
  // Empty parts are dropped before joining, so an address without `address2` has no doubled comma:
  // "1 Main St, Durham, NC 27701". The same text ends the accessible names of the buttons, which
  // tells equal controls of different entries apart.
  const addressText = `${[address1, address2, city].filter(Boolean).join(', ')}, ${province} ${postal_code}`;
  const isSelected = sameId(id, book.selectedId);
  // One form is open at a time, so an open form locks edit and delete in the other entries, too.
  const isDisabled = Boolean(book.opened) || rootScope.modifyingTrelliscoOrder;
  const hasContact = !config.useTrelliscoAddressBook;

  const lines = (
    <span className="address-lines">
      {hasContact && (
        <strong>
          {address.first_name} {address.last_name}
        </strong>
      )}
      <span>{addressText}</span>
      {hasContact && <span>{telephone(address.phone_number)}</span>}
      {!config.disableDeliveryInstructions && address.instructions && <small>{address.instructions}</small>}
    </span>
  );
  // This mode offers selection only and returns before the edit and delete links.
  if (selectableAddresses === 'button')
    return (
      <>
        {lines}
        <Button
          size="small"
          loading={isSelected && book.isSelecting}
          aria-label={`${texts.select} ${addressText}`}
          onClick={() => book.select(address)}
        >
          {texts.select}
        </Button>
      </>
    );
  // The address book replaces an entry with the form while it is open. The Edit button therefore
  // mounts again when the form closes, and `lastOpened` gives the focus back to it.
  return (
    <>
      {selectableAddresses ? (
        <Radio
          name="saved-address"
          labelText={lines}
          checked={isSelected}
          disabled={Boolean(book.opened)}
          onChange={() => book.select(address)}
        />
      ) : (
        lines
      )}
      <div className="address-actions">
        <Button
          ref={sameId(id, book.lastOpened) ? focusOnMount : undefined}
          variant="link"
          aria-label={`${texts.edit} ${addressText}`}
          disabled={isDisabled}
          onClick={() => void book.edit(address)}
        >
          {texts.edit}
        </Button>
        <Button
          variant="link"
          aria-label={`${texts.delete} ${addressText}`}
          disabled={isDisabled}
          onClick={() => void book.remove(id)}
        >
          {texts.delete}
        </Button>
      </div>
    </>
  );
});
