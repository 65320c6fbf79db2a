/** Texts of the placements. The client configuration enables them. */
export const placements = {
  checkout: {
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
  popover: {
    image: 'images/tl-express/popover-image.png',
    membershipTitle: 'Sign up to ${express} for unlimited FREE delivery!',
    trialTitle: 'FREE delivery for ${days} days with an ${express} trial!',
    subtitle: 'You may always check details & subscribe in your profile.',
    primaryButtonLabel: 'Check it Out',
    secondaryButtonLabel: 'Got it. Not Now.',
  },
  postCheckout: {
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
    image: 'images/tl-express/bg-express.png',
    trialText: 'Hi, ${user}! <br> Thank you for trying <br><span>${name}<span>',
    membershipText: 'Hi, ${user}! <br> Thank you for having <br> <span>${name}<span>',
  },
  sidecart: {
    title: 'Yes, I want FREE DELIVERY on my order!',
    membershipSubtitle: 'Click here to sign up for ${express}',
    trialSubtitle: 'Click here for FREE ${days} days trial of ${express}',
  },
  signin: {
    title: 'FREE Delivery for ${days} Days with ${express}',
    subtitle: 'Sign in to find details in your profile',
  },
  stickyHeader: {
    /** Index among the header banners. */
    bannerInsertionIndex: 0,
    trialText: 'Get Free Delivery with ${express} for 2 Weeks!',
    memberText: 'Get Free Delivery with ${express}!',
  },
  timeslot: {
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
    trialEligibleTitle: 'Free Trial',
    trialEnrolledTitle: 'Unlimited Free Delivery',
    membershipEligibleTitle: 'Sign up',
    enrolledTitle: 'Unlimited Free Delivery',
  },
};
