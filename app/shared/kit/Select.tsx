import type { ComponentProps, KeyboardEvent, ReactNode } from 'react';
import { type FieldLabels, FormControl } from './FormControl';
import { FontIcon } from './Icon';
import './Select.css';

interface SelectOption {
  value: string | number;
  label: string;
  disabled?: boolean;
}

interface SelectBasics {
  options: readonly SelectOption[];
  /** Shown while nothing is selected; can't be selected. */
  placeholder?: string;
}

export interface SelectProps
  extends SelectBasics,
    FieldLabels,
    Omit<ComponentProps<'select'>, keyof FieldLabels | 'size' | 'children'> {
  size?: 'small' | 'regular';
}

/** Native select, cheap enough for every row of a long list. */
export function Select(props: SelectProps) {
  const { label, hideLabel, help, error, required, id, className, options, placeholder, size, ...select } = props;
  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => (
        <span className="kit-select">
          <select
            {...select}
            {...control}
            // Browsers expose an empty required select as invalid.
            aria-invalid={control['aria-invalid'] ?? false}
            value={toSelectValue(select.value, options)}
            className="kit-input"
            data-size={size}
          >
            <Options {...{ options, placeholder }} value={select.value} />
          </select>
          <FontIcon className="icon-chevron-down" />
        </span>
      )}
    </FormControl>
  );
}

interface SelectOverProps extends SelectBasics, Omit<ComponentProps<'select'>, 'size' | 'children'> {
  /** Visible content, for example the label of a button. */
  children: ReactNode;
}

/** Opens the list on keys that would change the value of a closed list in some browsers. */
function openOnKeyDown(event: KeyboardEvent<HTMLSelectElement>) {
  const { altKey, ctrlKey, currentTarget, key, metaKey } = event;
  const wouldChangeValue = /^(Arrow|Page)|^(Home|End|[^ ])$/.test(key) && !(altKey || ctrlKey || metaKey);
  if (!wouldChangeValue || !('showPicker' in currentTarget)) return;
  try {
    currentTarget.showPicker();
    event.preventDefault();
  } catch {
    // `showPicker` throws in cross-origin frames. The key keeps its default behavior there.
  }
}

/** Transparent select over its children: a click on them opens the list. */
export function OverlaySelect({ options, placeholder, children, className = '', ...select }: SelectOverProps) {
  return (
    <span className={`kit-select-over ${className}`}>
      {children}
      <select onKeyDown={openOnKeyDown} {...select} value={toSelectValue(select.value, options)}>
        <Options {...{ options, placeholder }} value={select.value} />
      </select>
    </span>
  );
}

type Value = ComponentProps<'select'>['value'];

/** Returns "" for unknown values. Otherwise browsers would show the first option as selected. */
const toSelectValue = (value: Value, options: readonly SelectOption[]) =>
  value === undefined || options.some((option) => String(option.value) === String(value)) ? value : '';

function Options({ options, placeholder, value }: SelectBasics & { value: Value }) {
  const hasNoValue = toSelectValue(value, options) === '' && !options.some((option) => option.value === '');
  return (
    <>
      {(placeholder !== undefined || hasNoValue) && (
        <option value="" disabled>
          {placeholder}
        </option>
      )}
      {options.map((option) => (
        <option key={option.value} value={option.value} disabled={option.disabled}>
          {option.label}
        </option>
      ))}
    </>
  );
}
