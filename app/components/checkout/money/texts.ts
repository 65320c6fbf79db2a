/*
 * Collects the wording for tips, fees and missing checkout details and hands it to defineTexts
 * together with the texts of the folder above. Some entries are complete sentences, others contain
 * HTML or a placeholder that has to be filled in, and two are maps by shopping mode, so each text
 * must be shown in the way its form needs.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * The placeholder in pleaseSelectTimeslot must stay in single quotes: in backticks JavaScript
 * would look for a variable named fulfillmentType right here. The limits in tipErrorMsg repeat
 * those that isTipValid checks, 0 and the MAX_TIP_AMOUNT of 500, both of them still valid, so a
 * new maximum has to be entered in both places.
 */
export const texts = defineTexts(
  {
    alcoholServiceFeeDescription:
      'This fee covers the additional cost associated with ensuring compliant delivery of alcohol products and ID verification.',
    customAmount: 'Custom Amount',
    groceryServiceFeeDescription:
      'This fee helps support our platform and covers a broad range of operating costs including insurance, background checks, and customer support.',
    heavyOrderFeeTooltip:
      'This fee helps cover operational costs and is added because your order includes heavy items.',
    /** Shown below the totals, by shopping mode. */
    intentTotalsNote: {} as Record<string, string>,
    otherAmount: 'Other amount',
    pleaseFillContactInfo: 'Please fill in your contact information',
    pleaseSaveInstructions: 'Please save your delivery instructions',
    pleaseSelectBanner: 'Please select where to shop',
    pleaseSelectDeliveryAddress: 'Please select a delivery address',
    pleaseSelectPickup: 'Please select your pickup store',
    pleaseSelectTimeslot: 'Please select your ${fulfillmentType} time',
    tipDelivery: 'Tip your delivery person?',
    tipErrorMsg: 'Not a valid tip. (Tip must be between $0 and $500.)',
    tipGoesToDriver: "Want to recognize your driver's efforts? Consider a larger tip to say thanks.",
    tipPickup: 'Tip your pickup helper?',
    tips: 'Tips',
    /** By shopping mode. */
    tipsFormDescriptions: {
      default:
        '<p>A tip thanks the person who takes care of your order:</p><ul><li>It all goes to them.</li><li>It is part of your total.</li><li>You can change it until you place your order.</li></ul>',
      delivery:
        '<p>A tip thanks the person who picks your groceries and brings them to your door:</p><ul><li>It all goes to them.</li><li>It is part of your total.</li><li>You can change it until you place your order.</li></ul>',
      pickup:
        '<p>A tip thanks the person who picks your groceries and hands them to you:</p><ul><li>It all goes to them.</li><li>It is part of your total.</li><li>You can change it until you place your order.</li></ul>',
    } as Record<string, string>,
    totalsNote: '',
    zeroTipLabel: 'None',
    aria: {
      amountToTip: 'Amount to tip',
      customTipAmount: 'Enter tip amount',
    },
  },
  parentTexts,
);
