import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    privateModeMessage: 'You are currently viewing this page as: {{customerName}}',
    skipToContent: 'Skip to content',
    tlExpress: { getExpress: 'Get Express!' },
    aria: {
      headerBanner: 'Announcement banner',
    },
  },
  above,
);
