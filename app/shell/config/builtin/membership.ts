/** The maker's paid membership. */
export const membershipConfig = {
  tlExpress: {
    enabled: false,
    name: 'Trellisco Express',
    shortName: 'Express',
    minimumOrderAmount: 35,
    averageSavingsAmount: 7,
    trialDays: 14,
    defaultTermLengthToPurchase: 'year',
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
    menuIcon: '',
    promotionTermsUrl: '',
  },
};
