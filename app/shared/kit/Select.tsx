import type { ComponentProps, KeyboardEvent, ReactNode } from 'react';
import { type FieldLabels, FormControl } from './FormControl';
import { FontIcon } from './Icon';
import './Select.css';

export interface SelectOption {
  value: string | number;
  label: string;
  disabled?: boolean;
}

interface SelectBasics {
  options: readonly SelectOption[];
  /** Shown while nothing is chosen; it can't be chosen itself. */
  placeholder?: string;
}

export interface SelectProps
  extends SelectBasics,
    FieldLabels,
    Omit<ComponentProps<'select'>, keyof FieldLabels | 'size' | 'children'> {
  size?: 'small' | 'regular';
}

/** The browser's own select. It costs next to nothing, so that every cell of a long list may have one. */
export function Select(props: SelectProps) {
  const { label, hideLabel, help, error, required, id, className, options, placeholder, size, ...select } = props;
  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => (
        <span className="kit-select">
          <select {...select} {...control} value={chosen(select.value, options)} className="kit-input" data-size={size}>
            <Options {...{ options, placeholder }} value={select.value} />
          </select>
          <FontIcon className="icon-chevron-down" />
        </span>
      )}
    </FormControl>
  );
}

interface SelectOverProps extends SelectBasics, Omit<ComponentProps<'select'>, 'size' | 'children'> {
  /** What shows in place of the select, such as the label of a button. */
  children: ReactNode;
}

/** Keys that change a closed list in some browsers open it, as they do in others: who only looks at it chooses nothing. */
function openByKey(event: KeyboardEvent<HTMLSelectElement>) {
  const { altKey, ctrlKey, currentTarget, key, metaKey } = event;
  const isChange = /^(Arrow|Page)|^(Home|End|[^ ])$/.test(key) && !(altKey || ctrlKey || metaKey);
  if (!isChange || !('showPicker' in currentTarget)) return;
  try {
    currentTarget.showPicker();
    event.preventDefault();
  } catch {
    // Within the page of another site the browser opens none: the key does what it does there.
  }
}

/** A select that can't be seen and lies over its `children`: a press on them opens the list. A choice counts at once. */
export function OverlaySelect({ options, placeholder, children, className = '', ...select }: SelectOverProps) {
  return (
    <span className={`kit-select-over ${className}`}>
      {children}
      <select onKeyDown={openByKey} {...select} value={chosen(select.value, options)}>
        <Options {...{ options, placeholder }} value={select.value} />
      </select>
    </span>
  );
}

type Value = ComponentProps<'select'>['value'];

/** A value that none of the options has would show the first one as if it were chosen. */
const chosen = (value: Value, options: readonly SelectOption[]) =>
  value === undefined || options.some((option) => String(option.value) === String(value)) ? value : '';

function Options({ options, placeholder, value }: SelectBasics & { value: Value }) {
  const isNothing = chosen(value, options) === '' && !options.some((option) => option.value === '');
  return (
    <>
      {(placeholder !== undefined || isNothing) && (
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
