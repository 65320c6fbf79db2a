import type { Services } from '../../../shell/services';

/** The form shows errors. */
const quiet = true;

export interface NewPassword {
  new_password: string;
  confirm_new_password: string;
}

/** The server sends an email with a link. */
export const requestPasswordReset = ({ http }: Services, email: string) =>
  http.request<{ message: string }>('PUT', ['user', 'password_reset'], { body: { email }, quiet });

/** `token` comes from the link in the email. */
export const resetPassword = ({ http }: Services, token: string, body: NewPassword) =>
  http.request<{ message: string }>('PUT', ['user', 'password_reset', token], { body, quiet });
