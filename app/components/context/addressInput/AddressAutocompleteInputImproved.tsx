/*
 * Renders a `PlacesField` whose text is held here, so that the field can show just the street of a
 * chosen place. Typing and choosing both end in `onAddressSelected`: the empty address sent on
 * input withdraws an earlier choice, and a chosen place supplies the parts again. If the library
 * fails to load, a message is shown and the field still takes text.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { readApiError } from '../../../platform/http/apiFailure';
import type { TextFieldProps } from '../../../shared/kit/TextField';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import type { AutocompleteAddress } from './addressSearchService';
import { PlacesField } from './PlacesField';

interface AddressAutocompleteInputImprovedProps
  extends Pick<TextFieldProps, 'error' | 'label' | 'name' | 'onBlur' | 'placeholder' | 'required'> {
  componentId: string;
  initialAddress?: UserAddress;
  /** Called with an empty address on input, before a suggestion is selected. */
  onAddressSelected: (address: AutocompleteAddress, typed: string) => void;
}

/** Address field for forms, unless `enableTrelliscoAddressAutocomplete` selects `AddressAutocomplete`. */
export const AddressAutocompleteInputImproved = observer(function AddressAutocompleteInputImproved(
  props: AddressAutocompleteInputImprovedProps,
) {
  const { componentId, initialAddress, onAddressSelected, ...field } = props;
  const { errorModalService } = useServices();
  // Read on the first render only, so a later `initialAddress` doesn't replace the text.
  const [typed, setTyped] = useState(initialAddress?.address1 ?? '');
  return (
    <PlacesField
      name="address"
      {...field}
      id={componentId}
      // An unknown value keeps browsers from covering the suggestions with their own list, which "off" doesn't.
      autoComplete="xoff"
      value={typed}
      onChange={({ target }) => {
        setTyped(target.value);
        onAddressSelected({}, target.value);
      }}
      onPlace={(address, text) => {
        // The street is missing for a place without coordinates and an empty string for one
        // without number and route. `||` covers both and keeps the input's text.
        const street = address.address1 || text;
        setTyped(street);
        onAddressSelected(address, street);
      }}
      onLibraryFailure={(failure) => {
        const { data, message } = readApiError(failure);
        // The server's own message, if the response has one, is preferred to the general one.
        const { message: apiMessage } = (data ?? {}) as { message?: string };
        void errorModalService.showMessage(apiMessage ?? message);
      }}
    />
  );
});
