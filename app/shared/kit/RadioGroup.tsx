/*
 * Renders a list of options as radio buttons in a fieldset. The selection belongs to the parent: a
 * change calls `onChange`, and the new `value` decides which option is checked.
 */
import { type ReactNode, useId } from 'react';
import { Radio } from './Checkbox';

interface Option<Value extends string | number = string> {
  value: Value;
  label: ReactNode;
  disabled?: boolean;
}

interface RadioGroupProps<Value extends string | number> {
  legend: ReactNode;
  hideLegend?: boolean;
  /**
   * Values have to be unique, as they are also the React keys.
   */
  options: readonly Option<Value>[];
  /**
   * `undefined` checks no option.
   */
  value: Value | undefined;
  onChange: (value: Value) => void;
  direction?: 'row' | 'column';
  disabled?: boolean;
  className?: string;
}

export function RadioGroup<Value extends string | number>(props: RadioGroupProps<Value>) {
  const { legend, hideLegend, options, value, onChange, direction = 'column', disabled, className } = props;
  // The shared name makes the browser treat the radios as one group, separate from other groups on
  // the page.
  const name = useId();
  return (
    <fieldset className={`kit-radio-group ${className ?? ''}`} data-direction={direction} disabled={disabled}>
      <legend className={hideLegend ? 'visually-hidden' : undefined}>{legend}</legend>
      {options.map((option) => (
        <div key={option.value}>
          <Radio
            name={name}
            labelText={option.label}
            disabled={option.disabled}
            checked={option.value === value}
            onChange={() => onChange(option.value)}
          />
        </div>
      ))}
    </fieldset>
  );
}
