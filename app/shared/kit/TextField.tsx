import type { ComponentProps, ReactNode } from 'react';
import { type FieldLabels, FormControl } from './FormControl';
import { FontIcon, type IconClass } from './Icon';

export interface TextFieldProps extends FieldLabels, Omit<ComponentProps<'input'>, keyof FieldLabels | 'size'> {
  size?: 'small' | 'regular';
  /** Icon inside the field, before the text. */
  iconBefore?: IconClass;
  /** Round button inside the field, after the text. */
  buttonAfter?: ReactNode;
}

/** Single-line text input. Accepts all props of `input`. */
export function TextField(props: TextFieldProps) {
  const { label, hideLabel, help, error, required, id, className, size, iconBefore, buttonAfter, ...input } = props;
  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => {
        const field = <input type="text" {...input} {...control} className="kit-input" data-size={size} />;
        if (!iconBefore && !buttonAfter) return field;
        return (
          <span className="kit-input-box">
            {iconBefore && <FontIcon className={iconBefore} />}
            {field}
            {buttonAfter}
          </span>
        );
      }}
    </FormControl>
  );
}
