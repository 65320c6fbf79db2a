import { wording } from '../../../shell/wording';

export const texts = wording({
  aria: { dismissExpressBanner: 'Dismiss Trellisco Express banner' },
});
