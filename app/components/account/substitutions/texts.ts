/*
 * Wording of the substitutions page, defined on top of the texts of the account pages.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    allowSubstitution: 'Allow Substitution',
    globalPreferences: 'Global Substitution Preferences',
    substitutionInstructions:
      'By allowing or not allowing substitutions, you are setting the default options for all your orders. This preferences can be overwritten in the cart view for each item.',
  },
  parentTexts,
);
