/*
 * Holds the English wording of the login dialogs and messages and hands it to `defineTexts`
 * together with the parent texts. Importers read both through one object: `texts.ok` and
 * `texts.backToHome` are used with it but come from the parent.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Placeholders such as `${name}` must stay in plain quotes: `lang.template` fills them at display
 * time, while backticks would evaluate them on import.
 */
export const texts = defineTexts(
  {
    changePassword: 'Change Password',
    createNewAccount: 'Create New Account',
    dontHaveAnAccount: "Don't have an account?",
    emailAddress: 'Email Address',
    emailPasswordReset: "Enter your email and we'll send you a link to reset your password.",
    forgotPassword: 'Forgot Your Password?',
    linkSocialAccount: 'Link Account',
    logIn: 'Log In',
    logOut: 'Log Out',
    notSoldThere: 'These products in your cart aren’t available at ${storeName}: ${names}.',
    password: 'Password',
    passwordChanged: 'Password changed successfully.',
    recaptchaError: 'Please confirm that you are not a robot and try again.',
    recaptchaLoadError: 'Fail to load recaptcha please refresh the page to try again',
    register: 'Register',
    signedInAs: 'You are now signed in as ${name}.',
    signUp: 'Sign Up',
    socialSignOn: 'Social Sign On',
    ssoErrors: {
      access_denied: 'The resource owner or authorization server denied the request.',
    },
  },
  parentTexts,
);
