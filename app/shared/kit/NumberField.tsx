import { observer } from 'mobx-react-lite';
import { type ComponentProps, type KeyboardEvent, useState } from 'react';
import { useServices } from '../../shell/services';
import { type FieldLabels, FormControl } from './FormControl';

interface NumberFieldProps
  extends FieldLabels,
    Omit<ComponentProps<'input'>, keyof FieldLabels | 'value' | 'onChange' | 'min' | 'max' | 'size'> {
  value: number | undefined;
  min?: number;
  max?: number;
  /** What is counted has no fractions. */
  whole?: boolean;
  /** Called when the shopper has finished: with Enter, or by leaving the field. Never with a number out of range. */
  onChange: (value: number | undefined) => void;
  /** Called in its place with a number above the `max`. */
  onAboveMax?: () => void;
}

/**
 * A number that counts once it is typed in full. What isn't a number in range is put back. What is typed first replaces the
 * number that is there.
 */
export const NumberField = observer(function NumberField(props: NumberFieldProps) {
  const {
    label,
    hideLabel,
    help,
    error,
    required,
    id,
    className,
    value,
    min,
    max,
    whole,
    onChange,
    onAboveMax,
    ...input
  } = props;
  const { mobileService } = useServices();
  const [typed, setTyped] = useState<string>();

  const number = typed?.trim() ? Number(typed) : undefined;
  const isInRange = number !== undefined && number >= (min ?? -Infinity) && number <= (max ?? Infinity);
  const fits = number === undefined ? !required : isInRange && !(whole && number % 1);

  function commit() {
    if (typed === undefined) return;
    setTyped(undefined);
    if (fits && number !== value) onChange(number);
    if (number !== undefined && number > (max ?? Infinity)) onAboveMax?.();
  }

  function commitOnEnter(event: KeyboardEvent<HTMLInputElement>) {
    input.onKeyDown?.(event);
    if (event.key !== 'Enter') return;
    const field = event.currentTarget;
    // The keyboard of a phone goes; with another one the next number may follow.
    if (mobileService.isMobile) return field.blur();
    commit();
    setTimeout(() => field.select());
  }

  return (
    <FormControl {...{ label, hideLabel, help, error, required, id, className }}>
      {(control) => (
        <input
          type="text"
          inputMode={whole ? 'numeric' : 'decimal'}
          {...input}
          {...control}
          aria-invalid={control['aria-invalid'] || (typed && !fits) || undefined}
          className="kit-input"
          value={typed ?? value ?? ''}
          onChange={(event) => setTyped(event.target.value)}
          onKeyDown={commitOnEnter}
          onFocus={(event) => {
            event.target.select();
            input.onFocus?.(event);
          }}
          onBlur={(event) => {
            commit();
            input.onBlur?.(event);
          }}
        />
      )}
    </FormControl>
  );
});
