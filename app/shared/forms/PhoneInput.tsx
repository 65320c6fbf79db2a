import { type ChangeEvent, type Ref, useImperativeHandle, useLayoutEffect, useReducer, useRef } from 'react';
import { phoneNumber } from '../filters/text';
import { onEnterKey } from '../hooks/focus';
import { TextField, type TextFieldProps } from '../kit/TextField';

/** Pattern of the formatted number. */
const PHONE_PATTERN = '\\(\\d{3}\\)\\s?\\d{3}-\\d{4}';

/** Returns up to ten digits, without the country code 1. */
export function phoneDigits(typed: string) {
  const digits = typed.replace(/\D/g, '');
  return (digits.length === 11 ? digits.replace(/^1/, '') : digits).slice(0, 10);
}

/** Enter submits the form as in any other input. */
const doneOnEnter = onEnterKey(({ currentTarget }) => currentTarget.closest('form') ?? currentTarget.blur());

interface PhoneInputProps extends Omit<TextFieldProps, 'value' | 'onChange' | 'type' | 'ref' | 'pattern'> {
  /** Up to ten digits, unformatted. */
  value: string;
  onChange: (digits: string) => void;
  ref?: Ref<HTMLInputElement>;
}

/** Phone number input that formats while typing. */
export function PhoneInput({ value, onChange, label, ref, ...field }: PhoneInputProps) {
  const input = useRef<HTMLInputElement>(null);
  useImperativeHandle(ref, () => input.current as HTMLInputElement, []);
  /** Number of digits before the caret. The position in the text changes with the separators. */
  const digitsBefore = useRef<number>(undefined);
  const shown = phoneNumber(phoneDigits(value));
  // The caret also has to be restored if the digits stay the same.
  const [, render] = useReducer((count: number) => count + 1, 0);

  function handleChange({ target, nativeEvent }: ChangeEvent<HTMLInputElement>) {
    const before = target.value.slice(0, target.selectionStart ?? undefined).replace(/\D/g, '').length;
    const digits = phoneDigits(target.value);
    const { inputType } = nativeEvent as InputEvent;
    const isBackspace = inputType === 'deleteContentBackward';
    const isSeparatorDeleted = digits === phoneDigits(value) && (isBackspace || inputType === 'deleteContentForward');
    // Backspace and Delete skip separators.
    const deleted = isSeparatorDeleted ? before - Number(isBackspace) : -1;
    digitsBefore.current = isBackspace && deleted >= 0 ? deleted : before;
    onChange([...digits].filter((_, index) => index !== deleted).join(''));
    render();
  }

  // Browsers move the caret to the end when the value changes.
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
      onChange={handleChange}
    />
  );
}
