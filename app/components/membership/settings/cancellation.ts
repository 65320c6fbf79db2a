/** Texts of the cancellation steps. */
export const cancellation = {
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
      'You still have ${daysLeft} days to keep using ${expressName} and enjoy unlimited, free deliveries and more…',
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
};
