import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    allowSubstitution: 'Allow Substitution',
    globalPreferences: 'Global Substitution Preferences',
    substitutionInstructions:
      'By allowing or not allowing substitutions, you are setting the default options for all your orders. This preferences can be overwritten in the cart view for each item.',
  },
  above,
);
