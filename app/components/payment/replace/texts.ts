/*
 * Adds the `updateCreditCardNotice` key to the payment step's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../step/texts';

export const texts = defineTexts({ updateCreditCardNotice: '' }, parentTexts);
