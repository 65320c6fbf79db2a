/*
 * Collects a delivery address in one of two ways: from the saved address book or through a form.
 * The form holds an autocomplete field when the search requires a full address, and a postal code
 * field otherwise. Input and selections are passed to the search object, which owns the postal
 * code, the loading state and the lookup of stores. The component itself only tracks whether an
 * address is being edited, which affects the label and the look of the submit button.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';
import { capitalize } from '../../../shared/filters/text';
import { postalCodeInput } from '../../../shared/forms/postalCode';
import { Button } from '../../../shared/kit/Button';
import { FormControl } from '../../../shared/kit/FormControl';
import { FontIcon } from '../../../shared/kit/Icon';
import { TextField } from '../../../shared/kit/TextField';
import { Markup } from '../../../shared/markup/Markup';
import { LoadingFallback, lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { AddressAutocompleteInput } from '../addressInput/AddressAutocompleteInput';
import { CONTACT_FIELDS } from '../addressRules/addressRules';
import { StageMessage } from './StageMessage';
import type { StageProps } from './selectorFrame';
import type { StoreSearch } from './storeSearch';
import { texts } from './texts';

/**
 * Loaded on first render, so shoppers without an address book don't download its code.
 */
const AddressBook = lazyComponent(
  () => import('../../account/addresses/AddressBook').then((code) => code.AddressBook),
  LoadingFallback,
);

/** Asks for the delivery address or postal code. */
export const DeliverySearch = observer(function DeliverySearch({
  frame,
  search,
}: StageProps & { search: StoreSearch }) {
  const { addressList, auth, config, mobileService } = useServices();
  const { isMobile } = mobileService;

  const { content, contentSecondary, title } = config.shoppingSelector.delivery;
  // Trial users get no address book even if the configuration enables it, and see just the form.
  const hasAddressBook = config.enableMultipleDeliveryAddresses && auth.user?.status !== 'trial';
  // Differs from hasAddressBook while the book is empty or not yet loaded: the book is then
  // rendered, but the form is treated as the main input.
  const hasAddresses = hasAddressBook && addressList.addressItems.length > 0;
  // Set from the address book's edit callback; a call without an address ends the editing state.
  const [isEditingAddress, setEditingAddress] = useState(false);
  const form = useRef<HTMLFormElement>(null);
  useEffect(() => {
    // Looks the input up through the form, because the field is one of two different components.
    // With saved addresses the focus is left alone, so it doesn't skip past the address book.
    if (!hasAddresses) form.current?.querySelector('input')?.focus();
  }, [hasAddresses]);

  const fieldName = search.requireFullAddress ? texts.deliveryAddress : texts.postalCode;
  // The form is worded as a second option when addresses can be picked above it or one is being
  // edited there.
  const isAlternative = hasAddresses || isEditingAddress;
  // The filter drops the false first part. With saved addresses the label joins the texts for
  // "or", "enter" and the field; without them it starts at "enter" and is capitalized from there.
  const label = capitalize([isAlternative && texts.or, texts.enter, fieldName].filter(Boolean).join(' '));
  // In other stages the introduction and the error message are left out here.
  const isOwnStage = frame.shoppingSelectorStage === 'storeSelector';
  const error = isOwnStage && frame.shoppingSelectorErrorMessage && <StageMessage frame={frame} />;
  // Affects only the button's wording on larger screens: with the timeslot hidden, the button
  // announces the start of shopping instead of a next step. Phones show the same short text either
  // way.
  const isLastStep = config.shoppingContextProcess.delivery?.hideTimeslot;
  function submit(event: FormEvent) {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    void search.fetchStoresWithChecks();
  }
  return (
    <section className="delivery-search">
      {isOwnStage && (
        <>
          {isMobile && (
            <h1>
              <FontIcon className="icon-delivery" />
              {title}
            </h1>
          )}
          <p>{content}</p>
          {contentSecondary && <Markup html={contentSecondary} />}
        </>
      )}
      {hasAddressBook && (
        // Blocks a second selection while the first one is being saved.
        <div inert={search.loading}>
          <AddressBook
            selectableAddresses="button"
            selectAddressCallback={(address) => search.addressListChosenCallback(address)}
            editAddressCallback={(address) => setEditingAddress(Boolean(address))}
            removePrescriptions={() => {
              // Kept on the frame, which outlives this stage, so the flag survives a change of
              // stage.
              frame.removesPrescriptions = true;
            }}
            optionalFields={CONTACT_FIELDS}
            validateAddress={config.enableExternalAddressValidation}
            textHeader={texts.chooseFromAddressBook}
            showIdleMessage
            hideAddressFormOnLoad
          />
        </div>
      )}
      <form ref={form} noValidate onSubmit={submit}>
        {search.requireFullAddress ? (
          <FormControl id="shopping-selector-postal-code" label={label} error={error}>
            {() => (
              <AddressAutocompleteInput
                inputChangedCallback={() => search.addressInputChangedCallback()}
                addressChosenCallback={(address) => search.addressChosenCallback(address)}
              />
            )}
          </FormControl>
        ) : (
          <TextField
            id="shopping-selector-postal-code"
            label={label}
            placeholder={`${texts.enter} ${texts.postalCode}`}
            {...postalCodeInput(config)}
            value={search.postalCode}
            // Otherwise a correction would be shown, but not saved.
            readOnly={search.loading}
            onChange={({ target }) => search.setPostalCode(target.value)}
            error={error}
          />
        )}
        <Button type="submit" variant={isEditingAddress ? 'outline' : 'filled'} loading={search.loading}>
          {isMobile ? texts.submit : isLastStep ? texts.startShoppingDelivery : texts.next}
        </Button>
      </form>
    </section>
  );
});
