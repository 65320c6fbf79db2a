/*
 * Adds selector texts to the parent's, which supply others like `pleaseSelect`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    km: 'km',
    m: 'm',
    selectModeOfShopping: 'Select mode of shopping',
  },
  parentTexts,
);
