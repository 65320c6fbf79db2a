import type { ComponentProps, ReactNode } from 'react';
import { FontIcon, type IconClass } from './Icon';
import { type SlotStyles, useSlotStyles } from './useSlotStyles';
import './Checkbox.css';

export interface CheckboxProps extends Omit<ComponentProps<'input'>, 'size' | 'type'> {
  labelText?: ReactNode;
  /** The label is there for assistive technology only. */
  hideLabel?: boolean;
  /** Stands before the label. */
  icon?: IconClass;
  size?: 'small' | 'regular';
  styles?: SlotStyles<'root' | 'label'>;
}

export function Checkbox(props: CheckboxProps) {
  return <Choice {...props} type="checkbox" component="Checkbox" />;
}

/** One of several choices. RadioGroup draws a whole group. */
export function Radio(props: CheckboxProps) {
  return <Choice {...props} type="radio" component="Radio" />;
}

/** A setting that is on or off, and takes effect at once. */
export function Switch(props: CheckboxProps) {
  return <Choice {...props} type="checkbox" role="switch" component="Switch" />;
}

function Choice({
  component,
  labelText,
  hideLabel,
  icon,
  size,
  styles,
  className = '',
  ...input
}: CheckboxProps & { type: string; component: string }) {
  const slots = useSlotStyles(component, styles);
  return (
    <label className={`kit-choice ${className}`} data-size={size} style={slots.root}>
      <input {...input} />
      {icon && <FontIcon className={icon} />}
      {labelText && (
        <span className={hideLabel ? 'visually-hidden' : undefined} style={slots.label}>
          {labelText}
        </span>
      )}
    </label>
  );
}
