/**
 * Holds the labels for a lost connection and its retry.
 */
export const firstInspectorTexts = {
  connectionLost: 'Connection Lost',
  connectionLostMessage: 'Connection lost...',
  retry: 'Retry',
};
