import type { ApiError } from '../../../platform/http/apiFailure';
import { texts } from './texts';

interface SaveError {
  text: string;
  /** The field to look at. */
  field?: string;
}

/** What to tell the shopper of a profile that the server didn't take: it names the reason in words for developers. */
export function getSaveError({ data, message }: ApiError): SaveError {
  const { birthdayInvalid, emailAlreadyRegistered, emailInvalid, error } = texts.profileValidation;
  const reason = (data as { dev_message?: string } | undefined)?.dev_message ?? '';
  const known: Record<string, SaveError> = {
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
  return (Object.hasOwn(known, reason) && known[reason]) || { text: error };
}
