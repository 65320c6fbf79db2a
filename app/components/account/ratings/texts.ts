import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * The placeholders stand in ordinary quotes, so JavaScript leaves them as text. `templateAsString`
 * fills them in by name, so they must match the keys that `RateProductsPage` passes.
 */
export const texts = defineTexts(
  {
    allProductsRated: 'You have rated all available products.',
    congratulations: 'Congrats!',
    noProductsToRate: 'You currently have no products to rate',
    pointsAdded: '${points} ${pluralizedPoint} added to your card ${total} ${pluralizedPointTotal}.',
    ratingsRemaining: 'You have ${remaining} more ${pluralizedItem} to rate.',
    totalPointsAwarded: 'A total of ${total} ${pluralizedPoint} was added to your ${loyaltyCard}.',
  },
  parentTexts,
);
