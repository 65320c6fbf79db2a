import type { ComponentProps } from 'react';
import { type FieldLabels, FormControl } from './FormControl';

export interface TextFieldProps extends FieldLabels, Omit<ComponentProps<'input'>, keyof FieldLabels | 'size'> {
  size?: 'small' | 'regular';
}

/** One line of text. It takes all that an `input` takes, such as `type`, `pattern` and `maxLength`. */
export function TextField({ label, hideLabel, help, error, required, id, className, size, ...input }: TextFieldProps) {
  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => <input type="text" {...input} {...control} className="kit-input" data-size={size} />}
    </FormControl>
  );
}
