/**
 * Plain English labels for the sign-in and password forms, and words for screen readers, kept as
 * constants without any logic.
 */
export const firstSignInTexts = {
  changePassword: 'Change Password',
  city: 'City',
  email: 'Email',
  forgotPassword: 'Forgot Your Password?',
  logIn: 'Log In',
  password: 'Password',
  province: 'State',
  register: 'Register',
  signIn: 'Sign In',
  socialSignOn: 'Social Sign On',
};

/** What screen readers say. */
export const firstSignInAria = {
  brandLogo: 'Brand Logo',
  required: 'Required',
};
