/*
 * Defines the nutrition labels, with the product texts as parent; `${title}` stands in ordinary
 * quotes, so it stays a placeholder until `templateAsString` fills it.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    nutritionFacts: {
      amount: 'Amount',
      dailyValue: '% Daily Value',
      nutrient: 'Nutrient',
      title: 'Nutrition Facts',
    },
    nutritionInformationServing: '${title} is per serving',
  },
  parentTexts,
);
