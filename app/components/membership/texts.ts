import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../account/texts';

/** Texts used in several subfolders. */
export const texts = defineTexts(
  {
    reminderTurnedOn: 'Your reminder has been turned on.',
    reminderUpdated: 'Next payment reminder updated',
    trellisco: { trellisco: 'Trellisco' },
  },
  parentTexts,
);
