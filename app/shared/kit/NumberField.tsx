import { type ComponentProps, type KeyboardEvent, useState } from 'react';
import { type FieldLabels, FormControl } from './FormControl';

interface NumberFieldProps
  extends FieldLabels,
    Omit<ComponentProps<'input'>, keyof FieldLabels | 'value' | 'onChange' | 'min' | 'max' | 'size'> {
  value: number | undefined;
  min?: number;
  max?: number;
  /** Called when the shopper has finished: with Enter, or by leaving the field. Never with a number out of range. */
  onChange: (value: number | undefined) => void;
}

/** A number that counts once it is typed in full. What isn't a number in range is put back. */
export function NumberField(props: NumberFieldProps) {
  const { label, hideLabel, help, error, required, id, className, value, min, max, onChange, ...input } = props;
  const [typed, setTyped] = useState<string>();

  const number = typed?.trim() ? Number(typed) : undefined;
  const fits = number === undefined ? !required : number >= (min ?? -Infinity) && number <= (max ?? Infinity);

  function commit() {
    if (typed === undefined) return;
    setTyped(undefined);
    if (fits && number !== value) onChange(number);
  }

  function commitOnEnter(event: KeyboardEvent<HTMLInputElement>) {
    input.onKeyDown?.(event);
    if (event.key === 'Enter') event.currentTarget.blur();
  }

  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => (
        <input
          type="text"
          inputMode="decimal"
          {...input}
          {...control}
          aria-invalid={control['aria-invalid'] || (typed && !fits) || undefined}
          className="kit-input"
          value={typed ?? value ?? ''}
          onChange={(event) => setTyped(event.target.value)}
          onKeyDown={commitOnEnter}
          onBlur={(event) => {
            commit();
            input.onBlur?.(event);
          }}
        />
      )}
    </FormControl>
  );
}
