/*
 * Defines the map's label on top of the parent folder's texts.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    aria: {
      mapAlt: 'Map',
    },
  },
  parentTexts,
);
