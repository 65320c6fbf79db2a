/*
 * Texts for the navigation, on top of those of the shell. The single quotes keep `${firstName}` as
 * a literal placeholder for `lang.templateAsString`.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    externalHeaderLink: 'Back home',
    mainMenu: 'Main Menu',
    registrationDropdownFirstNameText: '${firstName}',
    subscriptions: { headerButtonLabel: 'Subscriptions' },
    aria: {
      loggedInAs: 'Logged in as ${firstName}',
    },
  },
  parentTexts,
);
