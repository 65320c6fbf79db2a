import type { membershipSettings } from '../../../components/membership/settings';

type Settings = typeof membershipSettings;

/** The intents in which a placement of the membership shows. */
const nowhere = { delivery: { enabled: false }, pickup: { enabled: false }, instore: { enabled: false } };

const tlExpress = {
  enabled: false,
  name: 'Trellisco Express',
  shortName: 'Express',
  minimumOrderAmount: 35,
  averageSavingsAmount: 7,
  trialDays: 14,
  defaultTermLengthToPurchase: 'year' as 'year' | 'month',
  enableModalSignupFlow: true,
  enablePlanPurchaseSelection: false,
  enableRetailerTheme: false,
  giftCardOnlyRegistration: false,
  showExpressAccountLink: false,
  showExpressRedeemByGiftcard: false,
  showExpressRenewByGiftcard: false,
  membershipUpdate: 'Membership update',
  poweredByText: 'Powered by',
  subscriptionErrorMessage: 'It was not possible to create your ${name} subscription. Try again later.',
  menuIcon: 'images/tl-express/trellisco-logo-30px.png',
  promotionTermsUrl: '',
  colors: { light: '#fff4d6', dark: '#9a4a00', extraDark: '#6b3300' },
  footer: { image: 'images/tl-express/trellisco-express-banner.jpg' },
  mainPage: { urlName: 'trellisco-express' },
  profilePage: { urlName: 'trellisco-express', showNewProfilePage: true },
  /** Design tokens of the maker's own look. */
  theme: {} as Record<string, unknown>,
  plans: {
    trial: {
      name: 'Free trial',
      planName: 'Free Trial',
      description: 'Unlimited FREE delivery for ${days} days',
      price: 0,
      billing: '',
      period: '',
      recurrence: '',
      recurrenceType: '',
      savings: '',
    },
    yearly: {
      name: 'Yearly',
      planName: 'Yearly Plan',
      description: 'Unlimited FREE Delivery',
      price: 99,
      billing: 'Billed annually',
      period: 'year-round',
      recurrence: 'a year',
      recurrenceType: 'year',
      savings: 'Save 16%',
    },
    monthly: {
      name: 'Monthly',
      planName: 'Monthly Plan',
      description: 'Unlimited FREE Delivery',
      price: 9.99,
      billing: 'Billed monthly',
      period: '',
      recurrence: 'a month',
      recurrenceType: 'month',
      savings: '',
    },
  },
  placements: {
    checkout: {
      ...nowhere,
      title: 'Get FREE delivery by signing up to Trellisco Express',
      trialEligibleTitle: 'Start your ${days}-day trial',
      subscriptionTitle: 'You have ${plan}!',
      buttonLabel: 'Get Free Delivery',
      checkboxLabel: "You're ready to sign up for your FREE delivery with Trellisco Express",
      addAmountForFreeDelivery: 'Add ${amount} for free delivery.',
      savingsText: 'You will see the final savings after the order is complete.',
      memberText: 'Thank you for being a member.',
      logoText: 'Delivered by',
    },
    firstLogin: nowhere,
    firstOrder: nowhere,
    popover: {
      ...nowhere,
      image: 'images/tl-express/popover-image.png',
      membershipTitle: 'Sign up to ${express} for unlimited FREE delivery!',
      trialTitle: 'FREE delivery for ${days} days with an ${express} trial!',
      subtitle: 'You may always check details & subscribe in your profile.',
      primaryButtonLabel: 'Check it Out',
      secondaryButtonLabel: 'Got it. Not Now.',
    },
    postCheckout: {
      ...nowhere,
      title: 'Want ${deliveryFee} back on the order you just placed?',
      subtitle:
        'Sign up for ${express} trial membership before the clock runs out and we’ll reimburse your delivery fee!',
      image: 'images/tl-express/trellisco-happy-family.jpg',
      imageAlt: 'Banner showing a happy family receiving free delivery',
      imageMobile: 'images/tl-express/trellisco-express-banner.jpg',
      buttonLabels: {
        trialEligible: 'Yes, start my FREE ${days}-day trial!',
        trialIneligible: 'Yes, start my FREE delivery!',
      },
      list: [
        { title: 'Unlimited delivery', description: 'on orders of $35 or more' },
        { title: 'Cancel anytime', description: 'so there is no continuing charges' },
        { title: 'Save even more', description: 'by avoiding higher fees during peak delivery hours' },
      ],
    },
    profile: {
      ...nowhere,
      image: 'images/tl-express/bg-express.png',
      trialText: 'Hi, ${user}! <br> Thank you for trying <br><span>${name}<span>',
      membershipText: 'Hi, ${user}! <br> Thank you for having <br> <span>${name}<span>',
    },
    sidecart: {
      ...nowhere,
      title: 'Yes, I want FREE DELIVERY on my order!',
      membershipSubtitle: 'Click here to sign up for ${express}',
      trialSubtitle: 'Click here for FREE ${days} days trial of ${express}',
    },
    /** The same for every intent. */
    signin: {
      enabled: false,
      title: 'FREE Delivery for ${days} Days with ${express}',
      subtitle: 'Sign in to find details in your profile',
    },
    stickyHeader: {
      ...nowhere,
      bannerInsertionIndex: 0,
      trialText: 'Get Free Delivery with ${express} for 2 Weeks!',
      memberText: 'Get Free Delivery with ${express}!',
    },
    timeslot: {
      ...nowhere,
      trialEligibleLabel: 'Yes, I want to try ${express} for FREE delivery!',
      trialSelectedLabel: "You're ready to sign up for FREE delivery with ${name}",
      membershipEligibleLabel: 'Yes, I want FREE delivery!',
      membershipSelectedLabel: "You're ready to sign up for FREE delivery with ${name}",
      freeDeliveryAmountText: 'Add ${amount} for free delivery.',
      enrolledTitle: 'You have ${name}!',
      memberText: 'Thank you for being a member.',
      logoText: 'Delivered by',
    },
    userDropdown: {
      ...nowhere,
      icon: 'images/tl-express/trellisco-logo-30px.png',
      trialEligibleTitle: 'Free Trial',
      trialEnrolledTitle: 'Unlimited Free Delivery',
      membershipEligibleTitle: 'Sign up',
      enrolledTitle: 'Unlimited Free Delivery',
    },
  },
};

/** The maker's paid membership. What only its own pages say comes with the texts of later pages. */
export const membershipConfig = { tlExpress: tlExpress as typeof tlExpress & Settings };
