/*
 * Adds the question asked before a card is deleted. `${digits}` is plain text here, filled in
 * later by `lang.template`.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    deleteCreditCardMessage: 'Are you sure you want to delete your credit card ending with <b>${digits}</b>?',
  },
  parentTexts,
);
