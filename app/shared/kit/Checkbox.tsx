/*
 * Renders checkboxes, radio buttons and switches through one shared component, `Choice`. The
 * exported wrappers fix `type`, after the spread so that callers can't override it, and name the
 * component whose slot styles apply. The checked state stays with the caller or the native input,
 * as none is kept here.
 */
import type { ComponentProps, ReactNode } from 'react';
import { FontIcon, type IconClass } from './Icon';
import { type SlotStyles, useSlotStyles } from './useSlotStyles';
import './Checkbox.css';

export interface CheckboxProps extends Omit<ComponentProps<'input'>, 'size' | 'type'> {
  labelText?: ReactNode;
  /** Visually hides the label. */
  hideLabel?: boolean;
  /** Icon before the label. */
  icon?: IconClass;
  size?: 'small' | 'regular';
  styles?: SlotStyles<'root' | 'label'>;
}

export function Checkbox(props: CheckboxProps) {
  return <Choice {...props} type="checkbox" component="Checkbox" />;
}

/** A single radio button. Use `RadioGroup` for a group. */
export function Radio(props: CheckboxProps) {
  return <Choice {...props} type="radio" component="Radio" />;
}

/** For settings that take effect immediately. */
export function Switch(props: CheckboxProps) {
  return <Choice {...props} type="checkbox" role="switch" component="Switch" />;
}

/**
 * `className`, `size` and the root style go to the label; the remaining props, including `type`,
 * `role` and `ref`, reach the input.
 */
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
