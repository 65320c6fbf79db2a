/*
 * Adds the label of the cart count to the parent texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../cell/texts';

export const texts = defineTexts({ addedToCart: 'added' }, parentTexts);
