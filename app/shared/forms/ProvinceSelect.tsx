/*
 * Shows a select of the states or provinces that the configuration names, with the value held by
 * the caller. On mount it may also report a default through the same `onChange` that reports a
 * choice.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { useServices } from '../../shell/services';
import { Select, type SelectProps } from '../kit/Select';
import { values } from '../records/addressLists';
import { texts } from './texts';

interface ProvinceSelectProps extends Omit<SelectProps, 'value' | 'onChange' | 'options'> {
  /** Code of the state or province. */
  value: string | null | undefined;
  /**
   * Can be called without any action of the shopper, so it must only store the value.
   */
  onChange: (province: string) => void;
}

/** Select with the configured states or provinces. Without a value it starts with the configured default. */
export const ProvinceSelect = observer(function ProvinceSelect({ value, onChange, ...select }: ProvinceSelectProps) {
  const { config } = useServices();
  const start = useEffectEvent(() => {
    if (!value && config.defaultProvince) onChange(config.defaultProvince);
  });
  // Runs on mount only: a value that is cleared later isn't replaced by the default again.
  useEffect(() => start(), []);
  return (
    <Select
      name="province"
      autoComplete="address-level1"
      label={texts.selectAProvince}
      hideLabel
      placeholder={texts.selectAProvince}
      {...select}
      options={values[config.provinceOptions].map(({ name, value: code }) => ({ label: name, value: code }))}
      value={value ?? ''}
      onChange={(event) => onChange(event.target.value)}
    />
  );
});
