/*
 * Holds the wording for offer limits, end dates and progress labels. Keys that aren't defined
 * here, such as `saleEndDate`, are looked up in the texts of the parent folder.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * The strings use plain quotes, so `${...}` stays literal until `lang.templateAsString` fills it.
 * The placeholder names must match the keys the callers pass. In `$${conditionDifference}` the
 * first dollar sign is the currency sign.
 */
export const texts = defineTexts(
  {
    customer: 'customer',
    limitPerBasket: 'Limit ${limit} per cart',
    limitPerCustomer: 'Limit ${limit} per customer',
    limitPerTotal: 'Limit of ${limit}',
    noEndDate: 'No end date',
    /** Overrides the text for the end date. */
    offerEndDate: '',
    offersContent: {
      cartConditionType: { spendMoreToComplete: 'Spend $${conditionDifference} more to complete this offer' },
      complete: {
        clipThisCoupon: 'Clip coupon to redeem this offer!',
        offerCompleted: 'Offer Completed ${text}',
        offerTimes: 'times',
      },
      getTheDeal: 'Get that deal!',
      itemConditionType: {
        addItemsToQualify: 'Add item(s) to qualify for this order',
        addMoreToQualify: 'Add ${conditionDifference} more ${itemTitle} ${minWeightStr} to qualify for this offer',
        spendMoreToQualify: 'Spend $${conditionDifference} more to qualify for this offer',
      },
      rewardType: {
        multipleItemsForReward: 'Add ${rewardDifference} items to redeem this offer!',
        singleItemForReward: 'Add item to redeem this offer!',
      },
    },
    aria: {
      goToOffer: 'Go to ${name} Offer Page',
      offerProgress: 'Offer Progress: ${label}',
    },
  },
  parentTexts,
);
