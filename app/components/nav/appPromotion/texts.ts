/*
 * Adds the promotion's own texts to those of the shell.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts({ banner: 'Banner', aria: { goToAppStore: 'Go to App Store' } }, parentTexts);
