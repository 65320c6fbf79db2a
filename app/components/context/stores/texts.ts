/*
 * Defines the home store labels and hands them on together with the parent folder's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `${number}` stands in plain quotes, so it stays a literal placeholder in the text.
 */
export const texts = defineTexts(
  {
    myHomeStore: 'My Home Store',
    setAsHomeStore: 'Set as Home Store',
    storePhoneNumber: 'Phone: ${number}',
  },
  parentTexts,
);
