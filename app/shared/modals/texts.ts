import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    defaultErrorDescriptionCritical: "An unexpected error occurred and we couldn't display this page.",
    error: 'Oops!',
    errorIdPrefix: 'Error ID',
    errorModal: {
      clickToCopy: 'Click to copy',
      defaultTitle: 'Error',
      hideText: 'Hide Error Log',
      requestId: 'Request ID',
      showText: 'View Error Log',
    },
    aria: {
      proceed: 'Proceed',
    },
  },
  above,
);
