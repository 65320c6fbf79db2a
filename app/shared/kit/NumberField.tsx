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
  /** Allows integers only. */
  whole?: boolean;
  /** Called on Enter and on blur, only with a valid number. */
  onChange: (value: number | undefined) => void;
  /** Called instead of `onChange` if the number is above `max`. */
  onAboveMax?: () => void;
}

/** Number input that reports its value on Enter or blur. Invalid input is reset. Selects its text on focus. */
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
  const isValid = number === undefined ? !required : isInRange && !(whole && number % 1);

  function commit() {
    if (typed === undefined) return;
    setTyped(undefined);
    if (isValid && number !== value) onChange(number);
    if (number !== undefined && number > (max ?? Infinity)) onAboveMax?.();
  }

  function commitOnEnter(event: KeyboardEvent<HTMLInputElement>) {
    input.onKeyDown?.(event);
    if (event.key !== 'Enter') return;
    const field = event.currentTarget;
    // Closes the keyboard on phones. On desktops the text is selected again for the next number.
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
          aria-invalid={control['aria-invalid'] || (typed && !isValid) || undefined}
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
