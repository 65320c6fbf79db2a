/*
 * Combines the inspector's own connection messages with the shell's texts.
 */
import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    connectionLost: 'Connection Lost',
    connectionLostMessage: 'Connection lost...',
  },
  above,
);
