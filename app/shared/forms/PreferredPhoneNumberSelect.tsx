/*
 * Shows a select of the phone number fields that the configuration lists. The caller holds the
 * value: the key of the chosen field goes out through `onChange` and comes back as `value`.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { Select, type SelectProps } from '../kit/Select';
import { texts } from './texts';

interface PreferredPhoneNumberSelectProps extends Omit<SelectProps, 'value' | 'onChange' | 'options'> {
  /** Property of the user record. */
  value: string | null | undefined;
  onChange: (field: string) => void;
}

/** Selects the shopper's primary phone number. */
export const PreferredPhoneNumberSelect = observer(function PreferredPhoneNumberSelect({
  value,
  onChange,
  ...select
}: PreferredPhoneNumberSelectProps) {
  const { config } = useServices();
  // The spread lets callers replace the name, label and placeholder, but not the options, value or
  // handler that follow it.
  return (
    <Select
      name="preferredPhoneNumber"
      label={texts.preferredPhoneNumber}
      hideLabel
      placeholder={texts.preferredPhoneNumber}
      {...select}
      options={config.deliveryAddressPhoneNumberFields.map(({ key, label }) => ({ label, value: key }))}
      value={value ?? ''}
      onChange={(event) => onChange(event.target.value)}
    />
  );
});
