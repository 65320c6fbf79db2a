import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    tlExpress: {
      cancelPageTitle: 'Cancel Trellisco Express subscription',
      membership: 'membership',
      membershipPlanUpdate: 'Your membership plan was updated',
      trial: 'trial',
    },
  },
  above,
);
