import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording({ banner: 'Banner', aria: { goToAppStore: 'Go to App Store' } }, above);
