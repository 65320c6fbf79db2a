import { useServices } from '../../../shell/services';
import type { AutocompleteAddress } from './addressSearchService';
import { PlacesField } from './PlacesField';

export interface AddressAutocompleteInputProps {
  inputChangedCallback: () => void;
  addressChosenCallback: (address: AutocompleteAddress) => void;
}

/** Asks for the whole address that orders are brought to. */
export function AddressAutocompleteInput(props: AddressAutocompleteInputProps) {
  const { address, enter } = useServices().lang.values;
  return (
    <PlacesField
      id="shopping-selector-postal-code"
      placeholder={`${enter} ${address}`}
      onChange={props.inputChangedCallback}
      onPlace={props.addressChosenCallback}
    />
  );
}
