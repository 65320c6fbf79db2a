import { type ReactNode, useEffect, useRef, useState } from 'react';
import { matchesPattern } from '../../../shared/forms/patterns';
import { TextField, type TextFieldProps } from '../../../shared/kit/TextField';
import type { ClientConfig } from '../../../shell/config/config';
import { texts } from './texts';

type PasswordSettings = Pick<ClientConfig, 'passwordMaxLength' | 'passwordMinLength' | 'passwordPattern'>;

/** What a password lacks. */
export const newPasswordRule =
  ({ passwordMaxLength, passwordMinLength, passwordPattern }: PasswordSettings) =>
  (password: string) => {
    if (!password) return texts.requiredForm.password;
    if (password.length < passwordMinLength) return texts.passwordInvalidMinLength;
    if (password.length > passwordMaxLength) return texts.passwordInvalidMaxLength;
    return matchesPattern(passwordPattern, password) || texts.passwordInvalid;
  };

/** Milliseconds after the last key. */
const ERROR_DELAY = 500;

/** A password to be. What it lacks changes with every letter, so that it shows only when the typing pauses. */
export function NewPasswordField({ error, onChange, onBlur, ...field }: TextFieldProps) {
  const [before, setBefore] = useState<{ error: ReactNode }>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function show() {
    clearTimeout(timer.current);
    setBefore(undefined);
  }
  return (
    <TextField
      type="password"
      autoComplete="new-password"
      required
      {...field}
      error={before ? before.error : error}
      onChange={(event) => {
        setBefore((known) => known ?? { error });
        clearTimeout(timer.current);
        timer.current = setTimeout(show, ERROR_DELAY);
        return onChange?.(event);
      }}
      onBlur={(event) => {
        show();
        return onBlur?.(event);
      }}
    />
  );
}
