/*
 * Holds the wording of the join, plan and gift card views, combined with the texts of the payment
 * views. Components read entries directly or pass them through `lang.template` or
 * `lang.templateAsString`, which fill the placeholders: with the name Plus, `Welcome to ${name}`
 * becomes `Welcome to Plus`. Entries with tags, such as `terms` and `trialEnd`, are rendered with
 * `Markup`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../payment/texts';

/**
 * Placeholders sit in quoted strings, not in template literals, so JavaScript leaves `${name}` as
 * it is until a view supplies the value. Renaming one means renaming the key at its callers too,
 * for example `termsUrl` in `SignupDialog`. Views also read names absent from this object, such as
 * `addNewCard` and `aria.modalClose`, so the result has to keep `aria` entries from elsewhere
 * beside the one given here. The tests find buttons and messages by this wording, so a changed
 * label can break them.
 */
export const texts = defineTexts(
  {
    chooseAPlan: 'Choose a plan',
    currentPlan: 'current plan',
    keep: 'Keep',
    tlExpress: {
      changePlan: 'Change Plan',
      changePlanDisclaimer: 'If you change your plan, your new plan will start when the current plan ends.',
      currentPlan: 'Current plan',
      modalSignupFlow: {
        answerCreditCard:
          'After your trial you will be enrolled in the annual membership at ${yearlyPrice} a year. You will get a reminder 3 days before your trial ends, and you can cancel any time. <a href="${termsUrl}" target="_blank">Terms apply</a>',
        careMessage:
          'Do you believe that this is an error? Please call Trellisco Express Care at 1-800-555-0123 and we will sort it out.',
        finishLater: 'Finish later',
        headers: {
          confirm: 'Confirm Subscription',
          ineligible: 'It appears you’re not eligible for a trial',
          start: 'Start your ${name} trial',
          thanks: 'Welcome to ${name}',
          welcome: "Now you're one of millions of households shopping smarter",
        },
        noThanks: 'No thank you',
        purchaseMembership: 'Purchase Membership',
        purchasePlanInstead: 'Would you like to purchase a plan instead?',
        reminder: "You'll get a reminder on ${date}",
        starting: 'Starting ${date}',
        startShopping: 'Start shopping',
        startTrial: 'Start free 14-day trial',
        terms:
          'By pressing “Purchase Membership” you accept the <a href="${termsUrl}" target="_blank">Trellisco Express Terms</a> and authorize a recurring charge for the plan that you have chosen on any active credit card on file. Your membership renews automatically until you end it, which you can do any time in your account. There is no delivery fee on orders over $35 per retailer.',
        unknownError: 'An Unknown error has occurred',
        trialEnd: 'Your trial ends <strong>${date}</strong>',
        welcomeDescription: 'Now you’re one of millions of households shopping smarter.',
        whyCreditCard: 'Why are you asking for my credit card?',
      },
      planLabel: '${action} ${plan}',
      redeemGiftCard: {
        enterGiftCardPlaceHolder: 'Enter gift card',
        giftCardRedeemedSuccessfully: 'Gift card redeemed successfully!',
        redeemButtonCTA: 'Redeem',
        redeemFailedMessage: 'This gift card is invalid. Please try again',
        showModalCTA: 'Redeem a gift card',
        title: 'Redeem Gift Card',
        yourPlanEnds: 'Your plan ends <strong>${endDate}</strong>',
      },
      starts: 'Starts',
      startShoppingCTA: 'Start shopping',
      subscriptionPageTitle: 'Subscribe to Trellisco Express',
      welcomeToTlExpressText: 'Welcome to ${programName}!',
      yourPlanEnds: 'Your <strong>${planName}</strong> ends <strong>${endDate}</strong>',
    },
    aria: { successStarsBadge: 'success-stars-badge' },
  },
  parentTexts,
);
