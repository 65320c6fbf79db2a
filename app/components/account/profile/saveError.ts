/*
 * Maps a failed save to a message and, where the cause is known, to the form field it belongs to.
 */
import { readApiError } from '../../../platform/http/apiFailure';
import { getFormError } from '../../../shared/forms/errorText';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

interface SaveError {
  text: string;
  /** Name of the rejected field. */
  field?: string;
}

/**
 * Returns the error message for a profile that was not saved. The server describes the reason of a rejection only in
 * `dev_message`.
 */
export function getSaveError(services: Services, failure: unknown): SaveError {
  const { data, message, status } = readApiError(failure);
  const formError = getFormError(services, failure);
  // Without a status there is no server reason to look up, so the general form message is used as
  // it is.
  if (!status || !formError) return { text: formError };
  const { birthdayInvalid, emailAlreadyRegistered, emailInvalid, error } = texts.profileValidation;
  const reason = (data as { dev_message?: string } | undefined)?.dev_message ?? '';
  // The keys must equal the server's text to the last full stop; another wording ends in the
  // general error. Entries with `reason` show the server's own sentence.
  const errors: Record<string, SaveError> = {
    'This is not a valid email address.': { text: emailInvalid, field: 'email' },
    'This email is already registered. Please login or reset your password.': {
      text: emailAlreadyRegistered,
      field: 'email',
    },
    'This email is already registered.': { text: emailAlreadyRegistered, field: 'email' },
    'Invalid birthday.': { text: birthdayInvalid, field: 'birthday' },
    'Your birthday cannot be in the future.': { text: reason, field: 'birthday' },
    'Zip code is invalid.': { text: reason, field: 'delivery_address.postal_code' },
    'Error thrown from external service': { text: message || error },
  };
  // The own-property check keeps a reason such as "constructor" from finding a member that objects
  // inherit.
  return (Object.hasOwn(errors, reason) && errors[reason]) || { text: error };
}
