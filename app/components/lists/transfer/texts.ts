/*
 * Adds the wording for changing how to shop to the cart's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../cart/texts';

export const texts = defineTexts(
  {
    cartListTransfer: 'Change how you shop',
  },
  parentTexts,
);
