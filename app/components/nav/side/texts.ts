/*
 * Adds labels for the slide-out menu to the navigation texts; `SocialLinks` fills in `${name}`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    accountSettings: 'Account Settings',
    aria: {
      closeMainMenu: 'Close Main Menu',
      openSocialNetwork: 'Open ${name}',
    },
  },
  parentTexts,
);
