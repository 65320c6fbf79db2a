/*
 * Holds the wording of the account forms for signing in, registering and changing passwords, and
 * hands the login texts to `defineTexts` as its parent texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../login/texts';

/**
 * The password help text repeats the limits of the three `passwordInvalid` messages, 8 to 64
 * characters with a letter and a number, except for the maximum, so change them together.
 * `termsAndConditionsAcceptance` contains a link and an escaped ampersand and therefore has to be
 * rendered as markup, while the other entries are plain text.
 */
export const texts = defineTexts(
  {
    addressLine2Placeholder: 'Apartment, suite, etc.',
    alreadyHaveALoyaltyCard: 'Already have a loyalty card?',
    backToLogin: 'Back to Login',
    defaultStoreFromAddress: 'We will use your address/zip code to provide the most accurate pricing and specials',
    dontHaveALoyaltyCard: "Don't have a loyalty card?",
    enterNewPassword: 'Enter a new password for your account:',
    loyaltyCardNumberLocation: 'Loyalty card number location',
    loyaltyInputHelpText: '',
    passwordConfirm: 'Confirm Password',
    passwordConfirmNew: 'Confirm New Password',
    passwordCurrent: 'Current Password',
    passwordInputHelpText: 'Password must be a minimum of 8 characters and contain at least 1 letter and 1 number.',
    passwordInvalid: 'Password must contain at least 1 letter and 1 number',
    passwordInvalidMaxLength: 'Password must be 64 characters or less',
    passwordInvalidMinLength: 'Password must be 8 characters or more',
    passwordNew: 'New Password',
    /** `password` and `confirmation` are links to their fields. */
    passwordsDiffer: { password: 'Password', confirmation: 'confirmation', and: 'and', doNotMatch: 'do not match.' },
    registrationModalHelpText: '',
    resetPassword: 'Reset Password',
    signIn: 'Sign In',
    subscriptionRegisterCode: 'Membership Redemption Code (Optional)',
    termsAndConditionsAcceptance: 'I agree to the site\'s <a href="/terms" target="_blank">Terms &amp; Conditions</a>',
  },
  parentTexts,
);
