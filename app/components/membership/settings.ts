/** What the membership's own pages say; the configuration may say it otherwise. */
export const membershipSettings = {
  ad: {
    title: 'Get free delivery. Always.',
    trialTitle: 'Sign up and Save',
    trialSubTitle: 'Try Trellisco Express for 2 weeks on all orders',
    trialButtonLabel: 'Yes, start my FREE ${days}-day trial!',
    membershipSubTitle: 'Your ${name} membership includes:',
    membershipButtonLabel: 'Join ${name}',
    unauthenticatedTitle: 'Get Trellisco Express Delivery for ${planPeriod}',
    unauthenticatedSubTitle: 'Your Trellisco Express membership will include:',
    unauthenticatedButtonLabel: 'Sign In / Register',
    successTitle: 'Thank you!',
    successSubTitle: 'You are now an Express member.',
    successMessage: 'Retailer message to go here.',
    bestValue: 'Best Value: ${yearlyPricePerMonth}/mo',
    tlLinkButtonEnabled: true,
    tlLinkButtonLabel: 'I have an Trellisco account',
    tlLinkButtonDescription: 'Link your ${retailer} account to it and use the membership that you have.',
    valuePropositions: {
      unauthenticated: [
        {
          name: '$0 delivery fees',
          desc: 'on unlimited grocery orders of ${amount} or more (delivered by Trellisco)',
          icon: 'images/tl-express/express-free-delivery.svg',
        },
        {
          name: 'Save ${savingsAmount} per order',
          desc: 'average savings per order',
          icon: 'images/tl-express/express-savings.svg',
        },
        {
          name: 'Lower service fees',
          desc: 'vs. non-member pricing',
          icon: 'images/tl-express/express-no-fees.svg',
        },
      ],
      trial: [
        {
          name: 'FREE delivery',
          desc: 'on any order with a retailer of ${amount} or more',
          icon: 'images/tl-express/express-free-delivery.svg',
        },
        {
          name: 'Cancel anytime',
          desc: 'before ${date} to avoid autorenewal.',
          icon: 'images/tl-express/express-cancel-anything.svg',
        },
        {
          name: 'Save even more',
          desc: 'by avoiding higher fees during peak delivery hours',
          icon: 'images/tl-express/express-savings.svg',
        },
      ],
      yearly: [
        {
          name: 'FREE delivery',
          desc: 'on any order with a retailer of ${amount} or more',
          icon: 'images/tl-express/express-free-delivery.svg',
        },
        {
          name: 'One payment',
          desc: 'of ${yearlyPrice} a year with automatic renewal',
          icon: 'images/tl-express/express-cancel-anything.svg',
        },
        {
          name: 'Save even more',
          desc: 'with no busy pricing on any order',
          icon: 'images/tl-express/express-savings.svg',
        },
      ],
      monthly: [
        {
          name: 'FREE delivery',
          desc: 'on any order with a retailer of ${amount} or more',
          icon: 'images/tl-express/express-free-delivery.svg',
        },
        {
          name: 'Payments of',
          desc: '${monthlyPrice} every month with automatic renewal',
          icon: 'images/tl-express/express-cancel-anything.svg',
        },
        {
          name: 'Save even more',
          desc: 'with no busy pricing on any order',
          icon: 'images/tl-express/express-savings.svg',
        },
      ],
    },
  },
  modalSignupFlow: {
    goldfruitsImage: 'images/tl-express/express-goldfruits.svg',
    successImage: 'images/tl-express/express-success-state.svg',
  },
  subscriptionSuccess: {},
  termsAndConditions: {
    url: '',
    label: 'Terms and Conditions',
    altLabel: 'Terms of Service',
    trialText:
      'By starting your ${trialDays}-day trial, you agree to the ${express} ${termsAndConditions}. After your ${trialDays} day trial, you authorize a recurring annual charge of $${yearlyPrice}/year with any active credit card on file. Cancel any time in your Trellisco account. With ${express}, the delivery fee will not be charged on orders over $${minOrderAmount} per retailer; delivery subject to availability. Fees, taxes, and/or tips may still apply.',
    membershipText:
      'By joining ${express}, you agree to the ${express} ${termsAndConditions} and you authorize a recurring annual charge of $${yearlyPrice}/year with any active credit card on file. You can cancel any time under your account settings. With ${express}, delivery fee will not be charged on orders over $${minOrderAmount} per retailer; delivery subject to availability. Fees, taxes, and/or tips may still apply.',
  },
  cancellation: {
    continue: 'Continue to Cancel',
    sendReminder: 'Send Me a Reminder',
    renewReminder: 'Remind me 3 days before my ${plan} renews.',
    remindMeLater: 'Remind me Later',
    keepMembership: 'Keep My ${plan}',
    keepMembershipDescription: 'You will continue to enjoy all the benefits of ${expressName}',
    trialCancelMessage: "Your trial plan won't be renewed to a membership plan.",
    firstStep: {
      title: '${user}, are you sure you want to <br> say goodbye to unlimited, free deliveries?',
      trialSubtitle:
        'You still have ${daysLeft} days to keep using ${expressName} and enjoy unlimited, free delivieries and more…',
      membershipSubtitle: 'You can continue to enjoy the Free Deliveries through the end of your billing period.',
      trialBottomText:
        'If you haven’t made up your mind, but enjoy ${expressName}, we can remind you before your ${plan} ends!',
      membershipBottomText:
        'If you haven’t made up your mind, but enjoy ${expressName}, we can remind you before your ${plan} renews!',
    },
    secondStep: {
      title: 'Before you go, consider our <br> Monthly plan',
      subTitle:
        'Enjoy all the benefits of ${expressName} with the convenience of affordable monthly payments. Switch now and you will not be charged until ${chargeDate}',
      buttonLabel: 'Switch to monthly ${express} for ${price}/month',
      bottomText:
        'By clicking “${buttonLabel}”, your current membership will continue until ${chargeDate} after which you will be charged ${planPrice} plus any applicable taxes on your default credit card. Your Express membership will continue until cancelled.',
    },
    thirdStep: {
      title: "We're sorry to see you go!",
      confirmMembershipCancellation: 'Confirm ${plan} Cancellation',
      subTitle: "Please help us improve and share the reason why you're cancelling ${expressName}",
      selectLabel: 'Why are you leaving? (optional)',
      selectPlaceholder: 'Please select a reason',
      textboxLabel: 'Add more details',
      textboxPlaceholder: 'Please add your comments or suggestions',
      trialCancellationTitle: 'Your trial plan will be cancelled',
      trialCancellationText:
        'If you cancel now, at the end of your trial, your credit card will not be charged and your trial will not be renewed into an ${express} membership plan.',
      membershipCancellationTitle: 'Your membership will end immediately',
      membershipText: 'If you cancel now, your ${express} membership will end immediately.',
      membershipRefundText:
        'If you cancel now, your Express membership will end immediately. Your card will be refunded in the amount of ${amount}, which will appear in your account in 5-10 business days.',
      cancelButtonLabel: 'Cancel ${plan}',
    },
    forthStep: {
      trialTitle: 'Your ${express} trial is cancelled.',
      trialText:
        'Your trial plan will remain active until ${date}, after that, it will be cancelled and your credit card will not be charged.',
      membershipTitle: 'Your ${express} membership is ended.',
      refundEligibleText: 'You will receive a refund in your account in 5-10 business days.',
      refundIneligibleText: 'Thank you for shopping with Trellisco',
    },
  },
};
