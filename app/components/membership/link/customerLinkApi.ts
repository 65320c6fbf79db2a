import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** The callers show errors themselves. */
const quiet = true;

/** Sends a new code by email. */
export const sendLinkCode = ({ http }: Services) => http.request<unknown>('POST', ['users', 'verify'], { quiet });

export const verifyLinkCode = ({ http }: Services, code: string) =>
  http.request<User>('POST', ['users', 'verify', 'confirm'], { body: { code }, quiet });

/** Links the accounts, if no code is required. */
export const retryLinking = ({ http }: Services) => http.request<User>('POST', ['users', 'services'], { quiet });
