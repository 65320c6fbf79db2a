/*
 * Holds the messages for lists of the shop: flyer previews, a required login and empty results,
 * defined together with the shell's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

/**
 * The `${...}` placeholders stand in plain quotes so that they stay in the string; with backticks,
 * JavaScript would evaluate them when the module loads.
 */
export const texts = defineTexts(
  {
    flyerPreviewNotice: "You're viewing a preview of the weekly ad that will take effect on a future date.",
    flyerPreviewNoticeFromDashboard:
      "You're temporarily viewing the flyer as it will appear on ${startDate}. When you're done, close this window to return to the dashboard.",
    /** HTML that replaces the notice if `overrideFlyerPreviewNotice` is enabled. */
    flyerPreviewNoticeOverride: '',
    loginToViewOffers: 'You must log in to view your offers',
    noCouponsFound: 'No coupons found.',
    noItemsInCategory: {
      catalog: 'No products in ${category} are available for ${context}',
      recipes: 'No recipes found in ${category}',
    },
    noItemsInDynamicCollection:
      'This collection has been dynamically created but no results have been found based on your purchase history.',
  },
  parentTexts,
);
