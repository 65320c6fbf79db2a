import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    allProductsRated: 'You have rated all available products.',
    congratulations: 'Congrats!',
    noProductsToRate: 'You currently have no products to rate',
    pointsAdded: '${points} ${pluralizedPoint} added to your card ${total} ${pluralizedPointTotal}.',
    ratingsRemaining: 'You have ${remaining} more ${pluralizedItem} to rate.',
    totalPointsAwarded: 'A total of ${total} ${pluralizedPoint} was added to your ${loyaltyCard}.',
  },
  above,
);
