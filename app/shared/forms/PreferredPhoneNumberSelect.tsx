import { useServices } from '../../shell/services';
import { Select, type SelectProps } from '../kit/Select';

interface PreferredPhoneNumberSelectProps extends Omit<SelectProps, 'value' | 'onChange' | 'options'> {
  /** Name of the user's field that holds the number. */
  value: string | null | undefined;
  onChange: (field: string) => void;
}

/** Which of the shopper's telephone numbers is called first. */
export function PreferredPhoneNumberSelect({ value, onChange, ...select }: PreferredPhoneNumberSelectProps) {
  const { config, lang } = useServices();
  return (
    <Select
      name="preferredPhoneNumber"
      label={lang.aria.preferredPhoneNumber}
      hideLabel
      placeholder={lang.values.preferredPhoneNumber}
      {...select}
      options={config.deliveryAddressPhoneNumberFields.map(({ key, label }) => ({ label, value: key }))}
      value={value ?? ''}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}
