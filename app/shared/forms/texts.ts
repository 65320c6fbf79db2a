import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    preferredPhoneNumber: 'Preferred phone number',
    selectAProvince: 'Select a state',
  },
  parentTexts,
);
