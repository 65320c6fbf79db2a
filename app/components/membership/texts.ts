import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../account/texts';

/** What several of the membership's rooms say. */
export const texts = defineTexts(
  {
    reminderTurnedOn: 'Your reminder has been turned on.',
    reminderUpdated: 'Next payment reminder updated',
    trellisco: { trellisco: 'Trellisco' },
  },
  parentTexts,
);
