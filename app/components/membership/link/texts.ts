/*
 * Supplies the wording of the link and import dialogs, combined with the texts of the membership
 * through `defineTexts`. Placeholders such as `${emailAddress}` stand in ordinary quotes, so
 * JavaScript leaves them as plain characters to be filled in later; backticks would try to
 * evaluate them at once. One success text contains an HTML anchor and would show its tags if
 * rendered as plain text.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Several strings are also used by the tests to find buttons, messages and fields, for example
 * `Send Code Now`, `Go to Account` and the start of `enterCode`. Changing such a wording means
 * changing the tests as well. Placeholder names have to match the keys passed in when the text is
 * filled.
 */
export const texts = defineTexts(
  {
    codeHasBeenSent: 'A code has been sent to ${emailAddress}.',
    didntGetEmail: "Didn't get the email? Resend Code",
    emailResent: 'Email Resent',
    enterCode: 'Enter the 6 digit code',
    linkAccount: 'Link Account',
    linkAccountLater: 'Link your account later',
    linkingAccount: 'Linking Account',
    sendCodeNow: 'Send Code Now',
    tlImportAccount: {
      accountLinked: 'Your Alder Pantry account is linked to your Trellisco account.',
      dontAskMeAgain: "Don't ask me again",
      error: {
        failed: 'Your account transfer has failed.',
        goToAccount: 'Go to Account',
        tryAgain: 'We were unable to transfer your Trellisco account at this time. Please try again.',
      },
      featureList: [
        'Express Membership — Free deliveries over $35!',
        'Saved Credit Cards',
        'Delivery Addresses',
        'Order History from Alder Pantry',
      ],
      importAccount: 'Import Account Info',
      intro:
        'Do you have an Trellisco account? If yes, you can now access your Trellisco information to help improve your shopping experience on Alder Pantry.',
      linkedTitle: 'Linked Trellisco Account',
      listTitle: "You'll have access to your Trellisco:",
      outro:
        "If you don't want to import your Trellisco information now, no problem, you can complete this step at any time in your account settings.",
      success: {
        inProgress: 'Success! Your account transfer is now in progress.',
        pleaseWait: 'It may take a couple minutes before information is reflected on your account.',
        seeAccount: "See <a href='/account/profile'>Account</a> for more details.",
      },
      title: 'Access your Trellisco Information',
    },
    trellisco: {
      deliveryByTrellisco: 'Delivery By Trellisco',
      linkExistingTrelliscoAccount: 'Link your existing Trellisco Account',
      linkExistingTrelliscoAccountInstructions:
        'Looks like you already have an Trellisco Account or may have recently made a change to your account. To get delivery from ${retailer} we’ll send a code to ${emailAddress}. Simply enter that code on the next screen.',
    },
    youreAllSet: "You're all set!",
    yourEmailConfirmed: 'Your email has been confirmed!',
  },
  parentTexts,
);
