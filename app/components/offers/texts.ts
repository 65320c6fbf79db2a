import { wording } from '../../shell/wording';
import { texts as above } from '../product/texts';

export const texts = wording(
  {
    addLoyaltyCard: 'Add Loyalty Card',
    clip: 'Clip',
    clipped: 'Clipped',
    customer: 'customer',
    limitPerBasket: 'Limit ${limit} per cart',
    limitPerCustomer: 'Limit ${limit} per customer',
    limitPerTotal: 'Limit of ${limit}',
    noEndDate: 'No end date',
    /** A retailer may word the end of an offer in its own way. */
    offerEndDate: '',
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
    seeMore: 'See More',
    termsAndConditions: 'Terms & Conditions',
    unclippedCouponCancelText: 'Continue',
    unclippedCouponHeading: 'Unclipped Coupons',
    unclippedCouponMessage: 'You have coupons you qualify for but you need to clip the coupons in order activate them.',
    unclippedCouponOkText: 'Clip',
    aria: {
      clipCouponFor: 'Clip coupon for ',
      clippedCouponFor: 'Clipped coupon for ',
      couponGroup: 'Coupon Group',
      goToOffer: 'Go to ${name} Offer Page',
      offerDetails: 'Offer Details',
      offerProgress: 'Offer Progress: ${label}',
    },
  },
  above,
);
