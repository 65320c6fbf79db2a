/*
 * Defines the English wording for error messages and the error log dialog, and hands it to
 * `defineTexts` with the shell's texts as the second argument.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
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
  parentTexts,
);
