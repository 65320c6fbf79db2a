/*
 * Extends the shell's texts with those of the connection dialog.
 */
import { defineTexts } from '../defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    connectionLost: 'Connection Lost',
    connectionLostMessage: 'Connection lost...',
  },
  parentTexts,
);
