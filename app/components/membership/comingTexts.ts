import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  subscriptions: {
    cartCheckout: {
      ariaLabels: {
        addSubscription: 'Add {{subscriptionName}}',
        toggleSubscriptions: 'Toggle subscriptions',
      },
      selectOption: 'Select Option:',
      subscribedSubtitle: 'Thank you for being a Alder Express member.',
      subscribedTitle: 'You get FREE Pick Up!',
      subtitle:
        'For only $49/year, get unlimited Pick Up services for a full year. <a href="https://www.trellisco.example/terms" target="_blank" rel="noopener">Terms and Conditions.</a>',
      title: 'Yes, I want unlimited FREE Pick Up!',
    },
    footer: {
      imageAltText: 'Promotional image for subscriptions',
    },
    header: {
      subtitle:
        'With Alder Pantry Express, you can avoid the crowded aisles, skip the long checkout lines, and save time and energy for everything else in your life.',
      title: 'Get unlimited shopping for only $49/yr.',
    },
    marketing: {
      buyingSubscriptionButtonLabel: 'Subscribe Now for $49/year*',
      disclaimer:
        '* By signing up, you agree to the Alder Pantry Express Terms and authorize us to charge any active payment method on file. Other fees, taxes, and/or tips may apply. Subscription fees are for shopping fees only. View Terms and Conditions.',
      giftingSubscriptionButtonLabel: 'Send as a Gift',
      valuePropositions: [
        {
          desc: 'With Alder Pantry Express, you can shop from anywhere.',
          imageAltText: 'Shopping cart icon',
          name: 'Create your order online',
        },
        {
          desc: 'Choose a time that works for you — even same day!',
          imageAltText: 'Car and shopping bag icon',
          name: 'Pickup and Delivery',
        },
        {
          desc: 'We’ll be out to your car shortly after you arrive — or let you know when we’re on our way!',
          imageAltText: 'Money symbol',
          name: 'Save even more',
        },
      ],
    },
    payment: {
      criticalErrorMessage: 'Oops! Something went wrong... Please contact support.',
      defaultErrorMessage: 'Oops! Something went wrong... Please try again.',
    },
    select: {
      disclaimer:
        '* By signing up, you agree to the Alder Pantry Express Terms and authorize us to charge any active payment method on file. Other fees, taxes, and/or tips may apply. Subscription fees are for shopping fees only. View Terms and Conditions.',
      form: {
        customMessageCharacters: 'Characters',
        customMessageLabel: 'Personalize your gift message',
        dateLabel: 'Delivery Date',
        emailLabel: "Recipient's email",
        emailPlaceholder: 'name@mail.example',
        errors: {
          dateSelect: 'Date cannot be in the past',
        },
        selectSubscription: 'Choose a subscription',
        submit: 'Continue to Payment',
      },
    },
    success: {
      buying: {
        message1:
          'Thank you for subscribing to Alder Pantry. Like thousands of other members, you can now enjoy the convenience of FREE pick fees and exclusive promotions for Alder Pantry shoppers for a whole year.',
        message2: 'You find your subscription on the <a href="/account/profile">Profile</a> page.',
      },
      continueButton: 'Start Shopping',
      gifting: {
        message1: 'Gift subscriptions were purchased for: <b>{{email}}</b> and will be delivered on <b>{{date}}</b>.',
        message2:
          'A redemption code and further instructions will be sent to the recipient through email. Customers will have 7 days to redeem the subscription. If unredeemed for 7 days, you will recieve a refund for the subscription amount.',
      },
    },
  },
  codeHasBeenSent: 'A code has been sent to ${emailAddress}.',
  didntGetEmail: "Didn't get the email? Resend Code",
  emailResent: 'Email Resent',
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
  youreAllSet: "You're all set!",
  yourEmailConfirmed: 'Your email has been confirmed!',
});
