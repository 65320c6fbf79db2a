import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    invalidSession: 'Invalid Session',
    invalidSessionMessage: 'Your session could not be created, please reload and try again',
  },
  above,
);
