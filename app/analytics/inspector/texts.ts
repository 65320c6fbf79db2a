export const inspectorTexts = {
  connectionLost: 'Connection Lost',
  connectionLostMessage: 'Connection lost...',
  retry: 'Retry',
};
