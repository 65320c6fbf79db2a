import { wording } from '../../shell/wording';

/** What the membership's rooms say alike. */
export const texts = wording({
  trellisco: { trellisco: 'Trellisco' },
});
