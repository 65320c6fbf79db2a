import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording({ film: 'Video' }, above);
