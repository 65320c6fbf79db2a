import type { Services } from '../../../shell/services';

/** The form says what went wrong. */
const quiet = true;

export interface NewPassword {
  new_password: string;
  confirm_new_password: string;
}

/** The server sends a mail with a link. */
export const requestPasswordReset = ({ http }: Services, email: string) =>
  http.request<{ message: string }>('PUT', ['user', 'password_reset'], { body: { email }, quiet });

/** The token is that of the link. */
export const resetPassword = ({ http }: Services, token: string, body: NewPassword) =>
  http.request<{ message: string }>('PUT', ['user', 'password_reset', token], { body, quiet });
