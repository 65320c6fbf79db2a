/**
 * Holds the messages and button labels for a session that fails.
 */
export const firstSessionTexts = {
  invalidSession: 'Invalid Session',
  invalidSessionMessage: 'Your session could not be created, please reload and try again',
  acknowledge: 'OK',
  backHome: 'Back To Home',
};
