import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** What is cancelled, as sentences call it. */
export const getPlanTypeText = ({ express }: Services) =>
  express.getMembershipStatus() === 'TRIAL' ? texts.tlExpress.trial : texts.tlExpress.membership;
