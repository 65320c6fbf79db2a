/*
 * Holds the label for dismissing the banner, for assistive technology.
 */
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts({
  aria: { dismissExpressBanner: 'Dismiss Trellisco Express banner' },
});
