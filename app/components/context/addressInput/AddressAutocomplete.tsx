/*
 * Renders a typeahead for addresses, with suggestions that `useAddressAutocomplete` gets from the
 * location service. The text in the field and the last selected option are separate states: the
 * text is what is searched for, and the selection is what the field returns to on blur. Typing,
 * selecting and clearing are reported to the parent in different ways, so that it can tell an
 * unfinished text from an address.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import type { TextFieldProps } from '../../../shared/kit/TextField';
import { Typeahead } from '../../../shared/kit/Typeahead';
import type { LocationSuggestions } from '../../../shared/records/suggestions';
import { useAddressAutocomplete } from './useAddressAutocomplete';
import './AddressAutocomplete.css';
import { texts as allTexts } from './texts';

type AddressSuggestion = LocationSuggestions['options'][number];

interface AddressOption {
  label: string;
  value: AddressSuggestion;
}

interface AddressAutocompleteProps extends Pick<TextFieldProps, 'help' | 'label' | 'name' | 'required'> {
  selectId?: string;
  ariaLabel?: string;
  /** Called without an address when the field is cleared. */
  onAddressSelected?: (address?: AddressSuggestion) => void;
  /** Called on input, before a suggestion is selected. */
  onTextChange?: () => void;
  country?: 'US' | 'CA';
  /** Omits suggestions that are only a postal code or a town. */
  requireFullAddress?: boolean;
  initialOption?: AddressOption;
  error?: ReactNode;
  valid?: boolean;
  placeholder?: string;
  selectAllOnFocus?: boolean;
  onBlur?: () => void;
}

/** Address field with suggestions from the location service (setting `enableTrelliscoAddressAutocomplete`). */
export const AddressAutocomplete = observer(function AddressAutocomplete({
  selectId,
  ariaLabel,
  onAddressSelected,
  onTextChange,
  country,
  requireFullAddress,
  initialOption,
  valid,
  placeholder,
  onBlur,
  ...field
}: AddressAutocompleteProps) {
  const texts = allTexts.addressAutocomplete;
  // The initial option that was applied last, by which a change of the prop is told from a mere
  // rerender.
  const [initial, setInitial] = useState(initialOption);
  const [selected, setSelected] = useState(initialOption);
  const [typed, setTyped] = useState(initialOption?.label ?? '');
  // Applies a changed initial option during the render, before the old text can appear. Labels are
  // compared rather than objects, so a parent that builds an equal option for each render neither
  // resets the field nor causes a loop. Removing the option changes nothing.
  if (initialOption && initialOption.label !== initial?.label) {
    setInitial(initialOption);
    select(initialOption);
  }
  // With `27514` typed and nothing selected, this is true. It is false while the text equals the
  // label of the selection, which needs no search, and true again once ` and more` is added to it.
  const isSearching = typed !== '' && typed !== selected?.label;
  const { data, isError, isFetching } = useAddressAutocomplete({ query: typed, country }, { enabled: isSearching });
  // A failed search counts as one without results, while `undefined` means that there is no data
  // yet.
  const found = isError ? [] : data?.options;
  const isOffered = ({ location_type }: AddressSuggestion) => !requireFullAddress || location_type === 'address';

  // A function declaration, because the check of the initial option above calls it before this
  // line is reached.
  function select(option?: AddressOption) {
    setSelected(option);
    setTyped(option?.label ?? '');
  }
  return (
    <div className="address-autocomplete" data-valid={valid || undefined}>
      <Typeahead
        {...field}
        id={selectId}
        aria-label={ariaLabel}
        placeholder={placeholder ?? texts.placeholder}
        minLength={1}
        loading={isFetching}
        loadingMessage={texts.loading}
        noItemsMessage={texts.noOptions}
        value={typed}
        onChange={(text) => {
          setTyped(text);
          // Other text keeps the selection so that blur can restore it. Only an empty field gives
          // it up.
          if (text) return onTextChange?.();
          setSelected(undefined);
          onAddressSelected?.();
        }}
        items={isSearching ? found?.filter(isOffered) : undefined}
        itemKey={({ label, detail }) => `${label} ${detail}`}
        renderItem={({ label, detail }) => (
          <>
            <FontIcon className="icon-pin" />
            <span>
              {label}
              <small>{detail}</small>
            </span>
          </>
        )}
        onSelect={(value) => {
          select({ label: `${value.label} ${value.detail}`, value });
          (document.activeElement as HTMLElement | null)?.blur();
          onAddressSelected?.(value);
        }}
        onBlur={() => {
          // Discards input after the last selection.
          if (selected) setTyped(selected.label);
          onBlur?.();
        }}
      />
    </div>
  );
});
