import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    nutritionFacts: {
      amount: 'Amount',
      dailyValue: '% Daily Value',
      nutrient: 'Nutrient',
      title: 'Nutrition Facts',
    },
    nutritionInformationServing: '${title} is per serving',
  },
  above,
);
