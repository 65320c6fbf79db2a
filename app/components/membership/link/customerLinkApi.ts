import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** The window, or whoever asks, tells what goes wrong. */
const quiet = true;

/** Mails a new code to the shopper. */
export const sendLinkCode = ({ http }: Services) => http.request<unknown>('POST', ['users', 'verify'], { quiet });

export const verifyLinkCode = ({ http }: Services, code: string) =>
  http.request<User>('POST', ['users', 'verify', 'confirm'], { body: { code }, quiet });

/** Links the accounts without a code, where nobody has to prove anything. */
export const retryLinking = ({ http }: Services) => http.request<User>('POST', ['users', 'services'], { quiet });
