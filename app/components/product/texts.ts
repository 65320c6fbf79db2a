/*
 * Defines the wording for product details, loyalty prices and sale dates, with the shop's general
 * texts as the parent.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

/**
 * The `${date}` placeholders stand in ordinary quotes, so JavaScript leaves them in the text.
 * Backticks would evaluate them here.
 */
export const texts = defineTexts(
  {
    aria: {
      goToList: 'Go to list',
      productDetails: 'Product Details',
    },
    loyaltyPricing: {
      description: 'Save big with your loyalty card, ends ${date}.',
      descriptionNoDate: 'Thank you for being a member!',
      descriptionNonMember: 'Save big with your Halcyon Card, ends ${date}.',
      descriptionNonMemberNoDate: 'Exclusive price with Loyalty card.',
      priceTooltip: 'Save big with your Halcyon Card',
      tag: 'Halcyon Price',
      tagTooltip: '${promo} with Halcyon Card',
    },
    nutritionInformation: 'Nutrition Information',
    saleEndDate: 'Ends ${endDate}',
    sponsored: 'Sponsored',
  },
  parentTexts,
);
