/*
 * Defines the texts of the page frame and passes the parent folder's texts along as the second
 * argument.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    privateModeMessage: 'You are currently viewing this page as: {{customerName}}',
    skipToContent: 'Skip to content',
    tlExpress: { getExpress: 'Get Express!' },
    aria: {
      headerBanner: 'Announcement banner',
    },
  },
  parentTexts,
);
