/*
 * Defines texts for offer details on top of those of the parent folder. The placeholders are in
 * ordinary strings, so they stay unfilled until `templateAsString` gets the values.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `getProductTitles` relies on the leading ", " of two reward texts: it joins them to a title or
 * strips it.
 */
export const texts = defineTexts(
  {
    offersContent: {
      cartConditionType: { all: 'All', any: 'Any', buy: 'Buy', one: 'One' },
      reward: {
        free: 'Free',
        getEachFor: ', get each for ${value}',
        getFor: 'Get ${quantity} For',
        getOffEach: ', get ${value} off Each',
        off: 'Off',
      },
    },
    termsAndConditions: 'Terms & Conditions',
  },
  parentTexts,
);
