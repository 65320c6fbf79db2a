import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    accountSettings: 'Account Settings',
    aria: {
      closeMainMenu: 'Close Main Menu',
      openSocialNetwork: 'Open ${name}',
    },
  },
  above,
);
