import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  customer: 'customer',
  addLoyaltyCard: 'Add Loyalty Card',
  clip: 'Clip',
  limitPerBasket: 'Limit ${limit} per cart',
  limitPerCustomer: 'Limit ${limit} per customer',
  limitPerTotal: 'Limit of ${limit}',
  offersContent: {
    cartConditionType: {
      all: 'All',
      any: 'Any',
      buy: 'Buy',
      one: 'One',
      spendMoreToComplete: 'Spend $${conditionDifference} more to complete this offer',
    },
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
    reward: {
      free: 'Free',
      getEachFor: ', get each for ${value}',
      getFor: 'Get ${quantity} For',
      getOffEach: ', get ${value} off Each',
      off: 'Off',
    },
    rewardType: {
      multipleItemsForReward: 'Add ${rewardDifference} items to redeem this offer!',
      singleItemForReward: 'Add item to redeem this offer!',
    },
  },
  unclippedCouponCancelText: 'Continue',
  unclippedCouponHeading: 'Unclipped Coupons',
  unclippedCouponMessage: 'You have coupons you qualify for but you need to clip the coupons in order activate them.',
  unclippedCouponOkText: 'Clip',
  aria: {
    clipCouponFor: 'Clip coupon for ',
    clippedCouponFor: 'Clipped coupon for ',
    couponGroup: 'Coupon Group',
  },
});
