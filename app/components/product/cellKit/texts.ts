import { wording } from '../../../shell/wording';
import { texts as above } from '../cell/texts';

export const texts = wording({ addedToCart: 'added' }, above);
