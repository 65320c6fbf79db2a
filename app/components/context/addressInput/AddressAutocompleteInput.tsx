import { TextField } from '../../../shared/kit/TextField';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';

export interface AddressAutocompleteInputProps {
  inputChangedCallback: () => void;
  addressChosenCallback: (address: UserAddress) => void;
}

/** Takes an address in one line. It suggests none yet: a postal code has to do. */
export function AddressAutocompleteInput(props: AddressAutocompleteInputProps) {
  const { inputChangedCallback, addressChosenCallback } = props;
  const { config, lang } = useServices();
  const { address, enter } = lang.values;
  return (
    <TextField
      id="shopping-selector-postal-code"
      label={`${enter} ${address}`}
      hideLabel
      onChange={({ target }) => {
        const postalCode = target.value.trim();
        if (new RegExp(config.postalCodePattern).test(postalCode)) addressChosenCallback({ postal_code: postalCode });
        else inputChangedCallback();
      }}
    />
  );
}
