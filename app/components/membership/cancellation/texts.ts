/*
 * Holds the wording of the cancellation page, including the nouns `getPlanTypeText` chooses
 * between, on top of the parent membership texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    tlExpress: {
      cancelPageTitle: 'Cancel Trellisco Express subscription',
      membership: 'membership',
      membershipPlanUpdate: 'Your membership plan was updated',
      trial: 'trial',
    },
  },
  parentTexts,
);
