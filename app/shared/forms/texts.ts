import { texts as parentTexts } from '../../shell/texts';
import { defineTexts } from '../../shell/defineTexts';

export const texts = defineTexts(
  {
    preferredPhoneNumber: 'Preferred phone number',
    selectAProvince: 'Select a state',
  },
  parentTexts,
);
