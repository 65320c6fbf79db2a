import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    externalHeaderLink: 'Back home',
    mainMenu: 'Main Menu',
    registrationDropdownFirstNameText: '${firstName}',
    subscriptions: { headerButtonLabel: 'Subscriptions' },
    aria: {
      loggedInAs: 'Logged in as ${firstName}',
    },
  },
  above,
);
