import { observer } from 'mobx-react-lite';
import { focusOnMount } from '../../../shared/hooks/focus';
import { Button } from '../../../shared/kit/Button';
import { sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { Notice } from '../Notice';
import { AddressEntry } from './AddressEntry';
import { AddressForm, type AddressFormProps } from './AddressForm';
import { texts } from './texts';
import { useAddressBook } from './useAddressBook';
import './AddressBook.css';

export interface AddressBookProps extends Pick<AddressFormProps, 'draft' | 'onDraftChange'> {
  /** Control for selecting an address. By default addresses can't be selected. */
  selectableAddresses?: 'radio' | 'button';
  selectAddressCallback?: (address: UserAddress, saveSelectedAddress?: boolean) => Promise<void> | void;
  /** Removes prescriptions from the cart before an address is selected. Default: all of them. */
  removePrescriptions?: () => unknown;
  /** Called with the address of an opened form, and without one when the form closes. */
  editAddressCallback?: (address?: UserAddress) => void;
  /** Selected initially. */
  currentAddress?: UserAddress;
  validateAddress?: boolean;
  /** Doesn't open the form if there are no addresses. */
  hideAddressFormOnLoad?: boolean;
  showSaveMessages?: boolean;
  showIdleMessage?: boolean;
  textHeader?: string;
  /** Adds name and phone number to the form even with `useTrelliscoAddressBook`. */
  asksForContact?: boolean;
  /** Optional form fields. */
  optionalFields?: (keyof UserAddress)[];
}

/** The shopper's saved addresses, to manage them or to select one. */
export const AddressBook = observer(function AddressBook(props: AddressBookProps) {
  const { optionalFields, selectableAddresses, showIdleMessage, showSaveMessages, textHeader, validateAddress } = props;
  const { addressList, config, rootScope } = useServices();
  const book = useAddressBook(props);
  const { notice, opened } = book;
  // An address that another device has deleted is saved as a new one.
  const isAdding = opened && !addressList.getAddressFromId(opened.id);
  const Title = textHeader ? 'h3' : 'h2';

  const form = (
    <AddressForm
      data={opened ?? {}}
      fetchSaved={book.fetchOpened}
      validateAddress={validateAddress}
      draft={props.draft}
      onDraftChange={props.onDraftChange}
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
