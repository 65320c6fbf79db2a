import { type ReactNode, useEffect, useRef, useState } from 'react';
import { matchesPattern } from '../../../shared/forms/patterns';
import { TextField, type TextFieldProps } from '../../../shared/kit/TextField';
import type { ClientConfig } from '../../../shell/config/config';
import { texts } from './texts';

type PasswordSettings = Pick<ClientConfig, 'passwordMaxLength' | 'passwordMinLength' | 'passwordPattern'>;

/** Returns a validation rule for new passwords. */
export const newPasswordRule =
  ({ passwordMaxLength, passwordMinLength, passwordPattern }: PasswordSettings) =>
  (password: string) => {
    if (!password) return texts.requiredForm.password;
    if (password.length < passwordMinLength) return texts.passwordInvalidMinLength;
    if (password.length > passwordMaxLength) return texts.passwordInvalidMaxLength;
    return matchesPattern(passwordPattern, password) || texts.passwordInvalid;
  };

/** Milliseconds after the last keystroke. */
const ERROR_DELAY = 500;

/**
 * Field for a new password. Updates the error message only after a pause in typing or on blur, because the message may
 * change with each character.
 */
export function NewPasswordField({ error, onChange, onBlur, ...field }: TextFieldProps) {
  const [frozen, setFrozen] = useState<{ error: ReactNode }>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function showCurrentError() {
    clearTimeout(timer.current);
    setFrozen(undefined);
  }
  return (
    <TextField
      type="password"
      autoComplete="new-password"
      required
      {...field}
      error={frozen ? frozen.error : error}
      onChange={(event) => {
        setFrozen((current) => current ?? { error });
        clearTimeout(timer.current);
        timer.current = setTimeout(showCurrentError, ERROR_DELAY);
        return onChange?.(event);
      }}
      onBlur={(event) => {
        showCurrentError();
        return onBlur?.(event);
      }}
    />
  );
}
