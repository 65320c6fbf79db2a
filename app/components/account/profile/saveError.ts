import type { ApiError } from '../../../platform/http/apiFailure';
import { texts } from './texts';

interface SaveError {
  text: string;
  /** Name of the rejected field. */
  field?: string;
}

/** Returns the error message for a rejected profile. The server describes the reason only in `dev_message`. */
export function getSaveError({ data, message }: ApiError): SaveError {
  const { birthdayInvalid, emailAlreadyRegistered, emailInvalid, error } = texts.profileValidation;
  const reason = (data as { dev_message?: string } | undefined)?.dev_message ?? '';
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
  return (Object.hasOwn(errors, reason) && errors[reason]) || { text: error };
}
