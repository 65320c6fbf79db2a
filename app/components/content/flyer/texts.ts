/*
 * Defines the weekly ad wording on top of the shell's texts; `${weeklyAd}` stays literal at this
 * point, because the strings are in single quotes.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts(
  {
    chooseAWeeklyAd: 'Choose a ${weeklyAd}',
    chooseWeeklyAd: 'Choose ${weeklyAd}',
    dealsBetween: 'Deals Between',
    flyerPreviewLiveHeader: 'Live Deals',
    flyerPreviewUpcomingHeader: 'Preview a Future Weekly Ad',
  },
  parentTexts,
);
