import { observer } from 'mobx-react-lite';
import { focusOnMount } from '../../../shared/hooks/focus';
import { Button } from '../../../shared/kit/Button';
import { sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { Notice } from '../Notice';
import { AddressEntry } from './AddressEntry';
import { AddressForm } from './AddressForm';
import { texts } from './texts';
import { useAddressBook } from './useAddressBook';
import './AddressBook.css';

export interface AddressBookProps {
  /** How an address is picked; without it none is. */
  selectableAddresses?: 'radio' | 'button';
  selectAddressCallback?: (address: UserAddress, saveSelectedAddress?: boolean) => Promise<void> | void;
  /** Takes those out of the cart that can't be brought to the picked address, before it is picked. */
  removePrescriptions?: () => unknown;
  /** Told of the address that a form opens with, and of nothing when the form closes. */
  editAddressCallback?: (address?: UserAddress) => void;
  /** The one that the host uses now. */
  currentAddress?: UserAddress;
  validateAddress?: boolean;
  /** An empty book doesn't ask for the first address by itself. */
  hideAddressFormOnLoad?: boolean;
  showSaveMessages?: boolean;
  showIdleMessage?: boolean;
  textHeader?: string;
  /** The shopper's name and number aren't known: each address asks for them. */
  asksForContact?: boolean;
  /** Fields that may stay empty. */
  optionalFields?: (keyof UserAddress)[];
}

/** The shopper's saved addresses: to keep them, or to pick one. */
export const AddressBook = observer(function AddressBook(props: AddressBookProps) {
  const { optionalFields, selectableAddresses, showIdleMessage, showSaveMessages, textHeader, validateAddress } = props;
  const { addressList, config, rootScope } = useServices();
  const book = useAddressBook(props);
  const { notice, opened } = book;
  // Another device may have deleted the one that is open.
  const isAdding = opened && !addressList.getAddressFromId(opened.id);
  const Title = textHeader ? 'h3' : 'h2';

  const form = (
    <AddressForm
      data={opened ?? {}}
      fetchSaved={book.fetchOpened}
      validateAddress={validateAddress}
      asksForContact={props.asksForContact}
      optionalFields={optionalFields}
      useContinueCopy={isAdding && selectableAddresses === 'button'}
      onSave={book.handleSaved}
      onCancel={book.close}
    />
  );
  const withTitle = (title: string) => (
    <>
      <Title>{title}</Title>
      <p>{texts.requiredFieldsMessage}</p>
      {form}
    </>
  );

  return (
    <section className="address-book">
      <Notice type={notice?.type ?? 'success'}>{(showSaveMessages || notice?.type === 'error') && notice?.text}</Notice>
      <div className="address-book-header">
        {textHeader && <h2>{textHeader}</h2>}
        {!isAdding && (
          <Button
            ref={book.lastOpened === 'new' ? focusOnMount : undefined}
            variant="outline"
            disabled={rootScope.modifyingTrelliscoOrder}
            onClick={() => void book.add()}
          >
            + {texts.addNewAddress}
          </Button>
        )}
      </div>
      {showIdleMessage && !addressList.hasAddressItems && <p>{texts.addressListIdleMessage}</p>}
      {isAdding && <div className="address-card">{withTitle(texts.addressAddTitle)}</div>}
      {addressList.hasAddressItems && (
        <fieldset>
          <legend className="visually-hidden">{texts.addressBookTitle}</legend>
          <Title>{texts.deliverTo}</Title>
          <ul>
            {addressList.addressItems.map((address) => {
              const isOpen = !isAdding && sameId(address.id, opened?.id);
              return (
                <li
                  key={address.id}
                  className="address-card"
                  data-selected={sameId(address.id, book.selectedId) || undefined}
                  data-dimmed={(opened && !isOpen) || undefined}
                >
                  {!isOpen && <AddressEntry address={address} book={book} selectableAddresses={selectableAddresses} />}
                  {isOpen && (config.useTrelliscoAddressBook ? form : withTitle(texts.addressEditTitle))}
                </li>
              );
            })}
          </ul>
        </fieldset>
      )}
    </section>
  );
});
