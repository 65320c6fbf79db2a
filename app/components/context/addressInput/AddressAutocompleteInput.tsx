/*
 * Renders a `PlacesField` for the delivery address and hands its input and chosen places to the
 * two callbacks. No text is held here, so a parent that needs it must take it from the chosen
 * address.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useAutoFocus } from '../../../shared/hooks/focus';
import { useServices } from '../../../shell/services';
import type { AutocompleteAddress } from './addressSearchService';
import { PlacesField } from './PlacesField';
import { texts } from './texts';

interface AddressAutocompleteInputProps {
  inputChangedCallback: () => void;
  /**
   * The address can be an empty object, since `toAddress` returns one for a place without
   * coordinates.
   */
  addressChosenCallback: (address: AutocompleteAddress) => void;
}

/** Field for the complete delivery address. */
export const AddressAutocompleteInput = observer(function AddressAutocompleteInput(
  props: AddressAutocompleteInputProps,
) {
  const { auth } = useServices();
  const { address, enter } = texts;
  const input = useRef<HTMLInputElement>(null);
  // The condition is false for other users and while there is no user.
  useAutoFocus(input, auth.user?.status === 'trial');
  return (
    <PlacesField
      ref={input}
      id="shopping-selector-postal-code"
      placeholder={`${enter} ${address}`}
      onChange={props.inputChangedCallback}
      onPlace={props.addressChosenCallback}
    />
  );
});
