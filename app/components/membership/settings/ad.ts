/** Texts of the membership offer. */
export const ad = {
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
};
