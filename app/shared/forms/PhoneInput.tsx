import { type ChangeEvent, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { phoneNumber } from '../filters/text';
import { onEnterKey } from '../hooks/focus';
import { TextField, type TextFieldProps } from '../kit/TextField';

/** The whole text of a telephone number as it shows. */
const PHONE_PATTERN = '\\(\\d{3}\\)\\s?\\d{3}-\\d{4}';

/** Whether a shown number is complete. An empty one is valid: whether it may be is the field's `required`. */
export const validatePhone = (shown: string) => !shown || new RegExp(`^${PHONE_PATTERN}$`).test(shown);

/** At most ten digits; the country's 1 in front of them goes. */
export function phoneDigits(typed: string) {
  const digits = typed.replace(/\D/g, '');
  return (digits.length === 11 ? digits.replace(/^1/, '') : digits).slice(0, 10);
}

/** Enter sends the form that the field stands in, as with any other. */
const doneOnEnter = onEnterKey(({ currentTarget }) => currentTarget.closest('form') ?? currentTarget.blur());

interface PhoneInputProps extends Omit<TextFieldProps, 'value' | 'onChange' | 'type' | 'ref' | 'pattern'> {
  /** Ten digits at most, without signs. */
  value: string;
  onChange: (digits: string) => void;
  /** Gives the input itself. */
  ref?: Ref<HTMLInputElement>;
}

/** A telephone number that takes its form while it is typed. */
export function PhoneInput({ value, onChange, label, ref, ...field }: PhoneInputProps) {
  const input = useRef<HTMLInputElement>(null);
  useImperativeHandle(ref, () => input.current as HTMLInputElement, []);
  /** How many digits stand before the caret: the signs between them come and go. */
  const digitsBefore = useRef<number>(undefined);
  const shown = phoneNumber(phoneDigits(value));

  function type({ target }: ChangeEvent<HTMLInputElement>) {
    digitsBefore.current = target.value.slice(0, target.selectionStart ?? undefined).replace(/\D/g, '').length;
    onChange(phoneDigits(target.value));
  }

  // The browser puts the caret behind a text that is set anew.
  useLayoutEffect(() => {
    const digits = digitsBefore.current;
    digitsBefore.current = undefined;
    if (digits === undefined || document.activeElement !== input.current) return;
    const before = new RegExp(`^(\\D*\\d){${digits}}`).exec(shown)?.[0] ?? shown;
    input.current?.setSelectionRange(before.length, before.length);
  });

  return (
    <TextField
      name="phoneNumber"
      autoComplete="tel-national"
      required
      label={label}
      placeholder={typeof label === 'string' ? label : undefined}
      {...doneOnEnter}
      {...field}
      ref={input}
      type="tel"
      pattern={PHONE_PATTERN}
      value={shown}
      onChange={type}
    />
  );
}
