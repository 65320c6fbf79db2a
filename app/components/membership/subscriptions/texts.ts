/*
 * Holds the wording of the subscription checkout, of the plan choice in the cart and of the
 * subscription section in the account. The tree goes to `defineTexts` together with the texts of
 * the parent component. Double braces mark places for values such as `{{term}}` or `{{email}}`,
 * and some strings contain links or bold text as HTML. Both must survive a rewording, since the
 * values are matched by name.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Shared by the marketing and select steps, so that the shopper reads the same conditions in both.
 * The asterisk at the beginning belongs to the one at the end of the button label "Subscribe Now
 * for $49/year*"; remove or keep them together.
 */
const terms =
  '* By signing up, you agree to the Alder Pantry Express Terms and authorize us to charge any active payment method on file. Other fees, taxes, and/or tips may apply. Subscription fees are for shopping fees only. View Terms and Conditions.';

/**
 * Both parts are required, so a step that overrides its heading has to supply title and subtitle
 * together. To leave a heading out, omit its whole entry in `Headings`, not one of its parts.
 */
interface Heading {
  title: string;
  subtitle: string;
}

/** Headings of one step. Falls back to the heading of all steps. */
export type Headings = Partial<Record<'buying' | 'gifting' | 'default', Heading>>;

/**
 * The steps' `header` objects are empty, so each step shows the common heading until an entry is
 * added. Their cast to `Headings` is needed because a bare `{}` has no known keys, and reading
 * `buying` or `gifting` from it wouldn't compile. The price of $49 is part of several strings and
 * doesn't follow the plans fetched from the server, so a new price means changing each of them.
 * Tests find buttons, fields and messages by these words and have to change with them.
 */
export const texts = defineTexts(
  {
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
      footer: { imageAltText: 'Promotional image for subscriptions' },
      header: {
        subtitle:
          'With Alder Pantry Express, you can avoid the crowded aisles, skip the long checkout lines, and save time and energy for everything else in your life.',
        title: 'Get unlimited shopping for only $49/yr.',
      },
      marketing: {
        header: {} as Headings,
        buyingSubscriptionButtonLabel: 'Subscribe Now for $49/year*',
        disclaimer: terms,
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
        header: {} as Headings,
        criticalErrorMessage: 'Oops! Something went wrong... Please contact support.',
        defaultErrorMessage: 'Oops! Something went wrong... Please try again.',
        addCard: 'Add New Card',
        choosePayment: 'Choose a payment',
        submitCard: 'Proceed with Checkout',
      },
      select: {
        header: {} as Headings,
        disclaimer: terms,
        form: {
          customMessageCharacters: 'Characters',
          customMessageLabel: 'Personalize your gift message',
          dateLabel: 'Delivery Date',
          day: 'Day',
          month: 'Month',
          year: 'Year',
          emailLabel: "Recipient's email",
          emailPlaceholder: 'name@mail.example',
          errors: { dateSelect: 'Date cannot be in the past' },
          selectSubscription: 'Choose a subscription',
          submit: 'Continue to Payment',
        },
      },
      success: {
        header: {} as Headings,
        buying: {
          message1:
            'Thank you for subscribing to Alder Pantry. Like thousands of other members, you can now enjoy the convenience of FREE pick fees and exclusive promotions for Alder Pantry shoppers for {{term}}.',
          message2: 'You find your subscription on the <a href="/account/subscription">Profile</a> page.',
        },
        continueButton: 'Start Shopping',
        gifting: {
          message1: 'Gift subscriptions were purchased for: <b>{{email}}</b> and will be delivered on <b>{{date}}</b>.',
          message2:
            'A redemption code and further instructions will be sent to the recipient through email. Customers will have 7 days to redeem the subscription. If unredeemed for 7 days, you will recieve a refund for the subscription amount.',
        },
      },
    },
    subscriptionPage: {
      addPlan: 'Purchase a Subscription Now',
      alreadyOwnSubscriptionAlert: 'You already have a subscription',
      enterCode: 'Enter a subscription code',
      enterCodePlaceholder: 'Enter subscription code',
      errorMsg: 'The code provided is invalid',
      expDate: 'Expiration Date',
      footNote: '',
      noPlanMsg: 'You are currently not signed up for the monthly or annual subscription.',
      noPlanTitle: 'No subscription currently',
      sectionPlanTitle: 'Subscription Plan',
      sectionRedeemTitle: 'Redeem a Subscription',
      subType: 'Subscription Type',
      submit: 'Submit',
      successAlertTitle: 'Welcome to your subscription!',
    },
  },
  parentTexts,
);
