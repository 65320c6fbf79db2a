/*
 * Defines the texts of the form components and the connection error, and passes the shell's texts
 * as parent.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    noConnection: 'The store can’t be reached. Please check your internet connection and try again.',
    preferredPhoneNumber: 'Preferred phone number',
    selectAProvince: 'Select a state',
  },
  parentTexts,
);
