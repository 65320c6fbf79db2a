interface ForgotPasswordFormProps {
  /** In the window for signing in the form leads back to the other one. */
  context: 'mainForgotPassword' | 'loyaltyForgotPassword';
  setView: (view: 'login') => void;
}

/** Sends a link for a new password. This build's passwords are kept by the retailer. */
export function ForgotPasswordForm(_props: ForgotPasswordFormProps) {
  return null;
}

/** Where that link leads to. */
export function ChangePasswordPage() {
  return null;
}
