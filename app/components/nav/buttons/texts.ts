/*
 * Adds the accessible names of the cart buttons to the navigation's texts. Placeholders stay
 * literal here and are filled at render time.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    aria: {
      cartButton: 'Open cart: There are ${itemCount} items totalling $${itemTotal} in your ${context}',
      cartIconButton: 'Open cart: There are ${itemCount} items in your ${context}',
    },
  },
  parentTexts,
);
