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
  /** An empty address says that the text is only typed. */
  onAddressSelected: (address: AutocompleteAddress, typed: string) => void;
}

/** The address field of forms. */
export const AddressAutocompleteInputImproved = observer(function AddressAutocompleteInputImproved(
  props: AddressAutocompleteInputImprovedProps,
) {
  const { componentId, initialAddress, onAddressSelected, ...field } = props;
  const { errorModalService } = useServices();
  const [typed, setTyped] = useState(initialAddress?.address1 ?? '');
  return (
    <PlacesField
      name="address"
      {...field}
      id={componentId}
      // Browsers don't know it, and so lay no list of their own over the suggestions, as they do with "off".
      autoComplete="xoff"
      value={typed}
      onChange={({ target }) => {
        setTyped(target.value);
        onAddressSelected({}, target.value);
      }}
      onPlace={(address, text) => {
        const street = address.address1 || text;
        setTyped(street);
        onAddressSelected(address, street);
      }}
      onLibraryFailure={(failure) => {
        const { data, message } = readApiError(failure);
        const { message: apiMessage } = (data ?? {}) as { message?: string };
        void errorModalService.showMessage(apiMessage ?? message);
      }}
    />
  );
});
