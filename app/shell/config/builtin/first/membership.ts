/** The intents in which a placement of the membership shows. */
export const nowhere = { delivery: { enabled: false }, pickup: { enabled: false }, instore: { enabled: false } };

/** The maker's paid membership and accounts, and the retailer's own subscriptions. */
export const firstMembershipConfig = {
  tlExpress: {
    enabled: false,
    name: 'Trellisco Express',
    trialDays: 14,
    enableRetailerTheme: false,
    menuIcon: 'images/tl-express/trellisco-logo-30px.png',
    mainPage: { urlName: 'trellisco-express' },
    profilePage: { urlName: 'trellisco-express', showNewProfilePage: true },
    /** Design tokens of the maker's own look. */
    theme: {} as Record<string, unknown>,
    placements: {
      popover: {
        ...nowhere,
        image: 'images/tl-express/popover-image.png',
        membershipTitle: 'Sign up to ${express} for unlimited FREE delivery!',
        trialTitle: 'FREE delivery for ${days} days with an ${express} trial!',
        subtitle: 'You may always check details & subscribe in your profile.',
        primaryButtonLabel: 'Check it Out',
        secondaryButtonLabel: 'Got it. Not Now.',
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
  },
  tlImportAccount: false,
  subscriptions: {
    enabled: false,
    cartCheckout: { enabled: true, subscribedIcon: 'images/offer-check.svg' },
    footer: { imageUrl: 'images/subscription-checkout-banner.jpg' },
    isDedicatedFlowEnabled: true,
    isGiftingEnabled: true,
    isProfilePageEnabled: true,
    isPurchasingEnabled: true,
    marketing: {
      valuePropositions: [
        { icon: 'images/subscription-checkout-value-prop1.svg' },
        { icon: 'images/subscription-checkout-value-prop2.svg' },
        { icon: 'images/subscription-checkout-value-prop3.svg' },
      ],
    },
  },
};
