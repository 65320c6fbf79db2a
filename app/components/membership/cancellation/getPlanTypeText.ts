import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Returns "trial" or "membership" for use in sentences. */
export const getPlanTypeText = ({ express }: Services) =>
  express.getMembershipStatus() === 'TRIAL' ? texts.tlExpress.trial : texts.tlExpress.membership;
