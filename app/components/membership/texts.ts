import { wording } from '../../shell/wording';
import { texts as above } from '../account/texts';

/** What several of the membership's rooms say. */
export const texts = wording(
  {
    reminderTurnedOn: 'Your reminder has been turned on.',
    reminderUpdated: 'Next payment reminder updated',
    trellisco: { trellisco: 'Trellisco' },
  },
  above,
);
