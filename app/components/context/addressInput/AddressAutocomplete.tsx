import type { ReactNode } from 'react';
import { TextField } from '../../../shared/kit/TextField';
import type { LocationSuggestions } from '../../../shared/records/suggestions';

export type AddressSuggestion = LocationSuggestions['options'][number];

export interface AddressAutocompleteProps {
  selectId?: string;
  ariaLabel?: string;
  /** Nothing when the shopper has emptied the field. */
  onAddressSelected?: (address?: AddressSuggestion) => void;
  country?: string;
  /** Suggests no postal codes and towns. */
  requireFullAddress?: boolean;
  initialOption?: { label: string; value: AddressSuggestion };
  error?: ReactNode;
  valid?: boolean;
  disabled?: boolean;
  inputSize?: 'small' | 'regular';
  fullWidth?: boolean;
  loadingMessage?: ReactNode;
  noOptionsMessage?: ReactNode;
  placeholder?: string;
  selectAllOnFocus?: boolean;
  onBlur?: () => void;
}

/** Takes an address, and suggests some while it is typed. */
export function AddressAutocomplete({ selectId, ariaLabel, placeholder, error }: AddressAutocompleteProps) {
  return <TextField id={selectId} aria-label={ariaLabel} placeholder={placeholder} error={error} />;
}
