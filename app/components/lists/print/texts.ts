import { texts as parentTexts } from '../../../shell/texts';
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts(
  {
    shareList: 'Share List',
    shareListTitle: 'My Shopping List',
  },
  parentTexts,
);
