/*
 * Adds the title of the video frame to the shell's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts({ film: 'Video' }, parentTexts);
