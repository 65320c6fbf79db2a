import type { ReactNode } from 'react';
import { useServices } from '../../shell/services';
import { FontIcon, type IconClass } from './Icon';
import { idle } from './idle';
import { NumberField } from './NumberField';
import './QuantityStepper.css';
import { texts } from './texts';

interface QuantityStepperProps {
  value: number;
  /** Called with the new value and the one before it. */
  onChange: (value: number, previous: number) => void;
  min?: number;
  max?: number;
  step?: number;
  /** What is counted, for assistive technology: it stands in the names of the buttons. */
  label: string;
  /** Shown in place of the number, such as "1.5 lb". */
  children?: ReactNode;
  /** The number can be typed. */
  editable?: boolean;
  /** Icon of the lower button at the last step, where it takes the goods away. */
  removeIcon?: IconClass;
  disabled?: boolean;
  size?: 'small' | 'regular';
  className?: string;
}

/** Fewer, how many, more. */
export function QuantityStepper({
  value,
  onChange,
  min = 0,
  max = Infinity,
  step = 1,
  label,
  children,
  editable,
  removeIcon = 'icon-delete',
  disabled,
  size,
  className = '',
}: QuantityStepperProps) {
  const { lang } = useServices();
  const lower = round(value - step);
  const higher = round(value + step);
  return (
    <fieldset className={`kit-stepper ${className}`} data-size={size} aria-label={label}>
      <button
        type="button"
        disabled={disabled}
        aria-label={lang.templateAsString(lower <= 0 ? texts.removeItem : texts.decrementItem, { label })}
        onClick={() => onChange(lower, value)}
        {...idle(lower < min)}
      >
        <FontIcon className={lower <= 0 ? removeIcon : 'icon-minus'} />
      </button>
      {editable ? (
        <NumberField
          label={label}
          hideLabel
          required
          disabled={disabled}
          {...{ min, max, value }}
          onChange={(typed) => onChange(typed ?? value, value)}
        />
      ) : (
        <output aria-live="polite">{children ?? value}</output>
      )}
      <button
        type="button"
        disabled={disabled}
        aria-label={lang.templateAsString(texts.incrementItem, { label })}
        onClick={() => onChange(higher, value)}
        {...idle(higher > max)}
      >
        <FontIcon className="icon-plus" />
      </button>
    </fieldset>
  );
}

/** Weights go in steps such as 0.1, which don't add up exactly. */
const round = (value: number) => Math.round(value * 1000) / 1000;
