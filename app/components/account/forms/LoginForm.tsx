import type { LoginContext } from '../signIn/loginContexts';

interface LoginFormProps {
  /** Shows until the next attempt. */
  errorMessage?: string;
  displayResetPasswordLink?: boolean;
  passwordResetFn?: () => void;
  /** Called after a successful sign-in. */
  closeModal?: () => void;
  context?: LoginContext;
}

/** The storefront's own sign-in with email and password. Shoppers of this build sign in at the retailer's. */
export function LoginForm(_props: LoginFormProps) {
  return null;
}
