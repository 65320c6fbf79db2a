import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    chooseAWeeklyAd: 'Choose a ${weeklyAd}',
    chooseWeeklyAd: 'Choose ${weeklyAd}',
    dealsBetween: 'Deals Between',
    flyerPreviewLiveHeader: 'Live Deals',
    flyerPreviewUpcomingHeader: 'Preview a Future Weekly Ad',
  },
  above,
);
