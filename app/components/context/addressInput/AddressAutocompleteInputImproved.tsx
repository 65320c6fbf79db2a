import { TextField } from '../../../shared/kit/TextField';
import type { UserAddress } from '../../../shared/records/user';

export interface AddressAutocompleteInputImprovedProps {
  componentId: string;
  required?: boolean;
  placeholder?: string;
  initialAddress?: UserAddress;
  /** An empty address says that the text is only typed. */
  onAddressSelected: (address: UserAddress, typed: string) => void;
}

/** The address field of forms. */
export function AddressAutocompleteInputImproved(props: AddressAutocompleteInputImprovedProps) {
  const { componentId, required, placeholder, initialAddress, onAddressSelected } = props;
  return (
    <TextField
      id={componentId}
      name="address"
      required={required}
      placeholder={placeholder}
      defaultValue={initialAddress?.address1 ?? ''}
      onBlur={({ target }) => onAddressSelected({}, target.value)}
    />
  );
}
